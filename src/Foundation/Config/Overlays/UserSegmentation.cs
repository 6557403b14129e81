using Rules.Configuration;

namespace Foundation.Config;

/// <summary>One cell of a table whose value depends on the player.</summary>
public interface IUserSegmentation
{
    string ColumnName { get; }
    IReadOnlyDictionary<string, object?> PK { get; }
    ITable Table { get; }

    /// <summary>By group or segment.</summary>
    IReadOnlyDictionary<string, object?> Values { get; }
}

/// <summary>A cell that depends on the player's group in a test. Equal to the other cells of that test.</summary>
/// <param name="Segment">The segment under which the entry stood, if any.</param>
public sealed record TestData(
    string TestName, string ColumnName, IReadOnlyDictionary<string, object?> PK, ITable Table, IReadOnlyDictionary<string, object?> Values, string? Segment)
    : IUserSegmentation
{
    public bool Equals(TestData? other) => other?.TestName == TestName;

    public override int GetHashCode() => TestName.GetHashCode();
}

/// <summary>A cell that depends on the player's segment; a value can be a test of its own.</summary>
public sealed record SegmentData(
    string ColumnName, IReadOnlyDictionary<string, object?> PK, ITable Table, IReadOnlyDictionary<string, object?> Values) : IUserSegmentation
{
    public IEnumerable<TestData> GetABTestData() => Values.Values.OfType<TestData>();
}
