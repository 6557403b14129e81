/*
 * Runs the built-in functions of rule expressions: Call picks one by its bare name and hands it
 * the argument values, which the function checks for number and kind before it computes. Integers
 * must arrive as boxed longs, since Integer accepts no other type, and numbers go back as longs
 * for the same reason. A wrong call, such as an unknown name, a wrong count or a value out of
 * range, ends in a ParseCanceledException. No state is kept between calls, though Merge can change
 * the bundle passed to it.
 */
using Antlr4.Runtime.Misc;

namespace Rules.Expressions;

/// <summary>The functions whose names begin with "std::".</summary>
internal static class StandardFunctions
{
    public const string Prefix = "std::";

    /// <param name="name">Without the prefix.</param>
    /// <param name="arguments">The values in the order of the text.</param>
    /// <param name="clock">Tells the current time.</param>
    public static object Call(string name, object[] arguments, TimeProvider clock) => name switch
    {
        "date" => arguments.Length == 0 ? clock.GetUtcNow().ToUnixTimeSeconds() : Date(arguments),
        "dateComponent" => DateComponent(arguments),
        "between" => Between(arguments),
        "merge" => Merge(arguments),
        _ => throw new ParseCanceledException($"No standard function named {name} found"),
    };

    private static long Date(object[] arguments)
    {
        if (arguments.Length > 6) throw new ParseCanceledException("Too many parameters for std::date");
        // Parts left out keep these defaults, in the order year, month, day, hour, minute, second:
        // date(2024, 3) becomes 2024-03-01 00:00:00 UTC, which is 1709251200.
        int[] parts = [1, 1, 1, 0, 0, 0];
        try
        {
            // The checked cast turns a long too big for an int into an OverflowException, which
            // the catch below reports just like a month of 13; a plain cast could wrap round to a
            // part that looks valid.
            for (var i = 0; i < arguments.Length; i++) parts[i] = checked((int)Integer("date", arguments, i));
            return new DateTimeOffset(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5], TimeSpan.Zero).ToUnixTimeSeconds();
        }
        catch (Exception error) when (error is ArgumentOutOfRangeException or OverflowException)
        {
            throw new ParseCanceledException("Invalid parameter for std::date", error);
        }
    }

    private static long DateComponent(object[] arguments)
    {
        ExpectCount("dateComponent", arguments, 2);
        if (arguments[0] is not string component) throw new ParseCanceledException("Parameter 0 for std::dateComponent is not a string");
        var seconds = Integer("dateComponent", arguments, 1);
        DateTimeOffset date;
        try
        {
            date = DateTimeOffset.FromUnixTimeSeconds(seconds);
        }
        catch (ArgumentOutOfRangeException error)
        {
            throw new ParseCanceledException($"Invalid timestamp {seconds} for std::dateComponent", error);
        }
        // The parts are ints in UTC, widened by the long return type; boxed as ints they would
        // fail in Integer when passed on to another function.
        return component switch
        {
            "year" => date.Year,
            "month" => date.Month,
            "day" => date.Day,
            "hour" => date.Hour,
            "minute" => date.Minute,
            "second" => date.Second,
            _ => throw new ParseCanceledException($"Unknown date component {component}"),
        };
    }

    /// <summary>The low end belongs to the range, the high end only when both are the same.</summary>
    private static bool Between(object[] arguments)
    {
        ExpectCount("between", arguments, 3);
        var (value, low, high) = (Integer("between", arguments, 0), Integer("between", arguments, 1), Integer("between", arguments, 2));
        if (high < low) throw new ParseCanceledException("Parameter 1 for std::between must not be higher than Parameter 2");
        // With low 5 and high 10, 5 passes and 10 does not. With both at 5 the half-open test
        // could never hold, so 5 itself is compared.
        return low == high ? value == low : low <= value && value < high;
    }

    /// <summary>Writes the second bundle into the first: whoever holds the first sees the result.</summary>
    private static BundleDictionary Merge(object[] arguments)
    {
        ExpectCount("merge", arguments, 2);
        var (first, second) = (Bundle(arguments, 0), Bundle(arguments, 1));
        // The result is then the second bundle itself, and the first stays empty.
        if (first.Count == 0) return second;
        foreach (var (product, properties) in second)
        {
            if (!first.TryGetValue(product, out var known))
            {
                first[product] = properties;
                continue;
            }
            // A bundle may be merged with itself.
            if (known == properties) continue;
            // On a clash the second bundle wins: {x: 1, y: 2} merged with {x: 5} gives {x: 5, y:
            // 2}.
            foreach (var (property, value) in properties) known[property] = value;
        }
        return first;
    }

    private static void ExpectCount(string function, object[] arguments, int count)
    {
        if (arguments.Length != count) throw new ParseCanceledException($"Invalid number of parameters for std::{function}");
    }

    private static long Integer(string function, object[] arguments, int index) =>
        arguments[index] is long number ? number : throw new ParseCanceledException($"Parameter {index} for std::{function} is not an integer");

    private static BundleDictionary Bundle(object[] arguments, int index) =>
        arguments[index] as BundleDictionary ?? throw new ParseCanceledException($"Parameter {index} for std::merge is not a bundle dictionary");
}
