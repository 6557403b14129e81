/*
 * Turns the text of a transition's condition into a record once, when a graph is connected, and
 * then tests that record against an animator's values. Parse collects what is wrong in the
 * caller's list instead of throwing, and still returns a condition; Holds reads the parameter by
 * its hash.
 */
using System.Globalization;

namespace Engine;

/// <summary>One parameter compared with a number; flags count as 1 and 0.</summary>
internal readonly record struct AnimatorCondition(int Parameter, Comparison Comparison, float Value, bool IsTrigger)
{
    /// <summary>
    /// Two-character signs come first, since "&lt;=" also contains "&lt;" and the first match wins.
    /// </summary>
    private static readonly (string Sign, Comparison Comparison)[] Signs =
    [
        ("==", Comparison.Equal), ("!=", Comparison.Unequal), ("<=", Comparison.AtMost), (">=", Comparison.AtLeast), ("<", Comparison.Below), (">", Comparison.Above),
    ];

    public static AnimatorCondition Parse(string text, Dictionary<string, AnimatorParameterKind> parameters, string where, List<string> problems)
    {
        // Without a sign the test is "not 0": "HasBall" becomes != 0, "!HasBall" becomes == 0.
        var (name, comparison, value) = (text.Trim(), Comparison.Unequal, 0f);
        if (Array.Find(Signs, sign => text.Contains(sign.Sign, StringComparison.Ordinal)) is { Sign: { } found } sign)
        {
            // "ShootSide == 2" splits into "ShootSide " and " 2"; the name is trimmed, and the
            // number's parsing accepts the space.
            var parts = text.Split(found);
            (name, comparison) = (parts[0].Trim(), sign.Comparison);
            if (!float.TryParse(parts[1], CultureInfo.InvariantCulture, out value)) problems.Add($"{where}: \"{text}\" compares with no number");
        }
        else if (name.StartsWith('!'))
        {
            (name, comparison) = (name[1..], Comparison.Equal);
        }
        if (!parameters.TryGetValue(name, out var kind)) problems.Add($"{where}: there is no parameter \"{name}\"");
        return new AnimatorCondition(Animator.Hash(name), comparison, value, kind == AnimatorParameterKind.Trigger);
    }

    public bool Holds(AnimatorParameters parameters)
    {
        var value = parameters.GetNumber(Parameter);
        return Comparison switch
        {
            Comparison.Equal => value == Value,
            Comparison.Unequal => value != Value,
            Comparison.Below => value < Value,
            Comparison.Above => value > Value,
            Comparison.AtMost => value <= Value,
            _ => value >= Value,
        };
    }
}

internal enum Comparison { Equal, Unequal, Below, Above, AtMost, AtLeast }
