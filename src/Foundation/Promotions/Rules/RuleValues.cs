using System.Globalization;
using Engine;

namespace Foundation.Promotions;

/// <summary>Content writes the values of rules as texts; who uses them knows what they are.</summary>
public static class RuleValues
{
    /// <summary>A whole number, true or false, or else the text itself.</summary>
    public static object Read(object written) => written switch
    {
        "true" => true,
        "false" => false,
        string text when int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) => number,
        _ => written,
    };

    /// <exception cref="FormatException">It is no such value.</exception>
    public static T To<T>(object value) => value switch
    {
        T fitting => fitting,
        string text when ContentValues.CanParse(typeof(T)) => (T)ContentValues.Parse(text, typeof(T))!,
        _ => throw Unfit(value, typeof(T)),
    };

    /// <exception cref="FormatException">Something in it is no such record.</exception>
    public static List<T> ToList<T>(object value) => value is IEnumerable<object> items
        ? [.. items.Select(item => item is T fitting ? fitting : throw Unfit(item, typeof(T)))]
        : throw Unfit(value, typeof(List<T>));

    private static FormatException Unfit(object value, Type type) => new($"\"{value}\" is no {type.Name}.");
}
