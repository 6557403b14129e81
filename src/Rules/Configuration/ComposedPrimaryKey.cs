/*
 * Joins two or three values into one key that compares by content, so a key built anew finds the
 * row stored under an equal one. Equals and GetHashCode must cover the same parts, or lookups in
 * hashed tables miss.
 */
namespace Rules.Configuration;

/// <summary>A key of two columns.</summary>
public class ComposedPrimaryKey<T1, T2>(T1 key1, T2 key2)
    where T1 : notnull
    where T2 : notnull
{
    public T1 Key1 => key1;
    public T2 Key2 => key2;

    public override bool Equals(object? other) =>
        other is ComposedPrimaryKey<T1, T2> key && Key1.Equals(key.Key1) && Key2.Equals(key.Key2);

    /// <summary>
    /// The offset makes order count: for integers, (1, 2) gives 18 ^ 2 = 16 but (2, 1) gives 19 ^ 1
    /// = 18. The sum may wrap round.
    /// </summary>
    public override int GetHashCode() => unchecked((Key1.GetHashCode() + 17) ^ Key2.GetHashCode());

    public override string ToString() => $"{Key1}, {Key2}";
}

/// <summary>A key of three columns.</summary>
public class ComposedPrimaryKey<T1, T2, T3>(T1 key1, T2 key2, T3 key3)
    where T1 : notnull
    where T2 : notnull
    where T3 : notnull
{
    public T1 Key1 => key1;
    public T2 Key2 => key2;
    public T3 Key3 => key3;

    public override bool Equals(object? other) =>
        other is ComposedPrimaryKey<T1, T2, T3> key && Key1.Equals(key.Key1) && Key2.Equals(key.Key2) && Key3.Equals(key.Key3);

    /// <summary>
    /// Different offsets on the outer parts tell them apart: (1, 2, 3) gives 50, (3, 2, 1) gives
    /// 54.
    /// </summary>
    public override int GetHashCode() =>
        unchecked((Key1.GetHashCode() + 17) ^ Key2.GetHashCode() ^ (Key3.GetHashCode() + 31));

    public override string ToString() => $"{Key1}, {Key2}, {Key3}";
}
