namespace Foundation.Core;

/// <summary>Plain reference tests: a destroyed object still counts as there.</summary>
public static class ObjectExtensions
{
    public static bool IsNull(this object? thing) => thing is null;
    public static bool IsNotNull(this object? thing) => thing is not null;
}
