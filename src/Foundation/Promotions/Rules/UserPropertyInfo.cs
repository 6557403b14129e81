/*
 * Holds the conditions by which a DataNode chooses its branch. DataNode.Resolve passes the host's
 * answer to Check of its entries in turn and follows the first that returns true. An
 * implementation tests the answer's type before it compares, and the ranges include both ends.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>A condition on what the host answered. An answer of another kind never fits.</summary>
[Serialized]
public abstract class UserPropertyInfo
{
    public abstract bool Check(object answer);
}

[Serialized]
public sealed class BoolUserPropertyInfo : UserPropertyInfo
{
    public bool Expected;

    public override bool Check(object answer) => answer is bool flag && flag == Expected;
}

[Serialized]
public sealed class IntUserPropertyInfo : UserPropertyInfo
{
    public int Min, Max;

    /// <summary>
    /// No conversion takes place: a long or a float fails here even if its value lies in the range.
    /// </summary>
    public override bool Check(object answer) => answer is int number && number >= Min && number <= Max;
}

/// <summary>Compares hundredths.</summary>
[Serialized]
public sealed class FloatUserPropertyInfo : UserPropertyInfo
{
    public float Min, Max;

    public override bool Check(object answer) => answer is float number && Hundredths(number) >= Hundredths(Min) && Hundredths(number) <= Hundredths(Max);

    /// <summary>
    /// Rounding hides small float errors: 1.999 becomes 200 and so meets a Min of 2.
    /// </summary>
    private static double Hundredths(float number) => Math.Round((double)(number * 100), MidpointRounding.ToEven);
}

[Serialized]
public sealed class StringUserPropertyInfo : UserPropertyInfo
{
    public string Expected = "";

    public override bool Check(object answer) => answer is string text && text == Expected;
}

/// <summary>Dates are on the promotions' clock: what a clock on the wall shows.</summary>
[Serialized]
public sealed class DateTimeUserPropertyInfo : UserPropertyInfo
{
    public long StartDate, EndDate;

    /// <summary>
    /// Parts of a second are cut off, so an answer within the second of EndDate still fits.
    /// </summary>
    public override bool Check(object answer) => answer is DateTime date && PromoClock.ToTimestamp(date) is var seconds && seconds >= StartDate && seconds <= EndDate;
}
