namespace Foundation.Core;

/// <summary>Two values that go together.</summary>
public readonly record struct Tuple<TFirst, TSecond>(TFirst First, TSecond Second);
