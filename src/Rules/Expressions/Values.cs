/*
 * Guards the values that expressions work with: Normalize brings integers of other types to long
 * and checks bundles, and TypeOf names the kind of the result. Normalize lets a value of a foreign
 * type through unchanged; TypeOf is what rejects it, with a ParseCanceledException.
 */
using System.Globalization;
using Antlr4.Runtime.Misc;

namespace Rules.Expressions;

/// <summary>The kinds of values: a long, a bool or a <see cref="BundleDictionary"/>.</summary>
internal static class Values
{
    /// <summary>
    /// An int ends in the exception here, as only a long counts as a number; null does too, with no
    /// type name in the message.
    /// </summary>
    public static OperandType TypeOf(object? value) => value switch
    {
        long => OperandType.Number,
        bool => OperandType.Boolean,
        BundleDictionary => OperandType.BundleDictionary,
        _ => throw new ParseCanceledException($"Invalid operand type ({value?.GetType().Name})"),
    };

    /// <summary>What a variable or function delivered: other integers become numbers, a bundle must be sound.</summary>
    public static object Normalize(object value)
    {
        switch (value)
        {
            case sbyte or byte or short or ushort or int or uint:
                return Convert.ToInt64(value, CultureInfo.InvariantCulture);
            case ulong large:
                // A ulong can exceed a long: 9223372036854775807 still passes, one more throws
                // instead of turning negative.
                return large <= long.MaxValue ? (long)large : throw new ParseCanceledException($"Value out of range: {large}");
            case BundleDictionary bundle:
                Validate(bundle);
                return bundle;
            default:
                return value;
        }
    }

    /// <summary>
    /// Stops at the first mistake. A bundle without products passes, and so does a value of 0.
    /// </summary>
    private static void Validate(BundleDictionary bundle)
    {
        foreach (var (product, properties) in bundle)
        {
            if (product == "") throw new ParseCanceledException("Bundle Dictionary Key must not have empty Product Id");
            if (properties.Count == 0)
                throw new ParseCanceledException($"Bundle Dictionary Key must not have empty Property dictionary (Product Id: {product})");
            foreach (var (property, value) in properties)
            {
                if (property == "") throw new ParseCanceledException($"Bundle Dictionary Key must not have empty Property Id (Product Id: {product})");
                if (value < 0) throw new ParseCanceledException($"Bundle Dictionary value must not be lower than 0 {new BundleDictionaryKey(product, property)}");
            }
        }
    }
}
