using Game.Footballers;
using Game.Match.Board;
using Rules.Footballers;

namespace Game.Match.Server;

/// <summary>Knows both line-ups of a round as data: who stands on which node.</summary>
public interface IFieldDataHandler
{
    Dictionary<int, FieldData> LocalPlayerFieldData { get; }

    /// <summary>By the nodes of this client.</summary>
    Dictionary<int, FieldData> OpponentPlayerFieldData { get; }

    Stadium Stadium { get; set; }

    void Setup(Stadium stadium)
    {
        Stadium = stadium;
        SetupInternal();
    }

    Dictionary<int, FieldData> PrepareFieldData(IEnumerable<Node> nodes) => nodes.ToDictionary(node => node.Index, node => Describe(node, node.Index));

    void SetupInternal() { }

    void Clear()
    {
        LocalPlayerFieldData.Clear();
        OpponentPlayerFieldData.Clear();
    }

    /// <summary>Takes down the line-up and asks for the round.</summary>
    void PlayerPressedReady();

    void SetOpponentFieldData(IEnumerable<FieldData> fieldData)
    {
        OpponentPlayerFieldData.Clear();
        // Two on one place would be the server's mistake. It must not cost the others.
        foreach (var footballer in fieldData) OpponentPlayerFieldData[footballer.NodeIndex] = footballer;
    }

    /// <param name="node">An occupied one.</param>
    /// <param name="index">Under which number the footballer is to be known.</param>
    internal static FieldData Describe(Node node, int index)
    {
        var footballer = node.AvatarInNode!;
        return new FieldData
        {
            NodeIndex = index,
            FootballerId = footballer.FootballerData.Footballer.Id,
            FootballerStars = footballer.StatsHandler.Stars,
            FootballerLevel = (int)(footballer.StatsHandler.GetStat<Level>()?.TotalValue ?? 0),
        };
    }
}
