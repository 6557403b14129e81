/*
 * Holds values by name in a copy of the given dictionary, so later changes to the source do not
 * show here.
 */
namespace Foundation.Core;

/// <summary>A bag of named values.</summary>
public sealed class GenericParameters
{
    private readonly Dictionary<string, object?> genericParams;

    public GenericParameters() => genericParams = [];

    public GenericParameters(IReadOnlyDictionary<string, object?> values) => genericParams = new Dictionary<string, object?>(values);

    public static GenericParameters NullObject => new();

    /// <summary>
    /// A stored value that does not cast to T throws.
    /// </summary>
    public T TryGetParamterValue<T>(string? key, T defaultValue) =>
        !string.IsNullOrEmpty(key) && genericParams.TryGetValue(key, out var value) ? (T)value! : defaultValue;
}
