/*
 * Builds the nodes of both halves from a formation's row. Its flat list of distances is cut by the
 * counts of the three outfield lines. NodeController numbers the nodes with a stable sort by half,
 * so the order here decides their indexes.
 */
using Engine;
using Foundation.Config;
using Rules.Tables;

namespace Game.Match.Board;

/// <summary>Makes the nodes of a formation: for each line one row in each half.</summary>
public sealed class NodeGenerator : Component
{
    [Serialized] private NodeRowGenerator[] goalKeeperGenerators = [], defendGenerators = [], midfieldGenerator = [], forwardGenerator = [];

    /// <summary>Line by line, from the keepers to the forwards.</summary>
    public Node[] InstantiateNodes(int formationId)
    {
        if (!ConfigurationService.Get<Formations>().TryGetValue(formationId, out var formation))
            throw new ArgumentException($"Formations has no row {formationId}.", nameof(formationId));
        var (columns, distances) = (formation.RowColumnCount, formation.NodeCenterDistance);
        // Counts of 4, 3 and 3 need ten distances: 0 to 3, 4 to 6 and 7 to 9.
        if (columns.Count < 3 || distances.Count < columns[0] + columns[1] + columns[2])
            throw new InvalidOperationException($"Formations, row {formationId}: row_column_count needs three numbers, and node_center_distance one for each node.");
        return
        [
            .. GenerateLine(goalKeeperGenerators, [0]),
            .. GenerateLine(defendGenerators, [.. distances.Take(columns[0])]),
            .. GenerateLine(midfieldGenerator, [.. distances.Skip(columns[0]).Take(columns[1])]),
            .. GenerateLine(forwardGenerator, [.. distances.Skip(columns[0] + columns[1]).Take(columns[2])]),
        ];
    }

    private static List<Node> GenerateLine(NodeRowGenerator[] rows, int[] distances)
    {
        var line = rows.SelectMany(row => row.GenerateNodes(distances.Length, distances)).ToList();
        // The rows lie end to end, so pairs run inwards: with two rows of three, 0 goes with 5 and
        // 2 with 3.
        for (var i = 0; i < line.Count; i++) line[i].SetMirrorNode(line[^(i + 1)]);
        return line;
    }
}
