using Rules.Tables;

namespace Rules.Matches;

/// <summary>The nodes of one half, in its owner's numbering: the keeper is 0, then come defence, midfield, attack.</summary>
public sealed class Pitch
{
    private readonly Line[] lines;
    private readonly int[] across;

    public Pitch(Formation formation)
    {
        lines = [Line.Keeper, .. formation.RowColumnCount.SelectMany((count, row) => Enumerable.Repeat(Line.Defence + row, count))];
        across = [0, .. formation.NodeCenterDistance];
    }

    public int NodeCount => lines.Length;

    /// <summary>All but the keeper's.</summary>
    public IEnumerable<int> FieldNodes => Enumerable.Range(1, lines.Length - 1);

    public bool IsField(int node) => node > 0 && node < lines.Length;

    public Line LineOf(int node) => lines[node];

    /// <summary>How far from the middle a node stands, as its owner sees it: opposite nodes add up to 0.</summary>
    public int AcrossOf(int node) => across[node];
}
