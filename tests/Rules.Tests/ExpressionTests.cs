/*
 * Checks the expression solver from text to value: operators, std functions, bundle literals, name
 * lookup and failures. A text that fails gives null instead of an exception, so one assertion
 * covers syntax errors, overflow and wrong types alike. Names and foreign functions reach the
 * solver through the two delegates passed with each call, while the time comes from its Clock
 * property, which FixedClock can fill.
 */
using Rules.Expressions;

namespace Rules.Tests;

public class ExpressionTests
{
    private readonly DefaultExpressionSolver solver = new();

    /// <summary>
    /// Division cuts towards zero, so 7 / -2 is -3. The operator not binds tighter than &lt;, so
    /// "not 1 &lt; 2" negates a number and gives null. between leaves out its upper bound, yet 5
    /// still counts as between 5 and 5.
    /// </summary>
    [Theory]
    [InlineData("1 + 2 * 3", 7L)]
    [InlineData("2 * 3 + 4", 10L)]
    [InlineData("10 - 3 - 2", 9L)]
    [InlineData("8 / 4 / 2", 4L)]
    [InlineData("-2 * 3", -6L)]
    [InlineData("-(-5)", 5L)]
    [InlineData("7 / -2", -3L)]
    [InlineData("-7 % 2", -1L)]
    [InlineData("-9223372036854775808", long.MinValue)]
    [InlineData("-9223372036854775808 % -1", 0L)]
    [InlineData("9223372036854775807 * 1", long.MaxValue)]
    [InlineData("(1 < 2) == (3 < 4)", true)]
    [InlineData("not 1 < 2 or 2 >= 2", null)]
    [InlineData("not (1 < 2) or 2 >= 2", true)]
    [InlineData("std::between(5, 5, 5)", true)]
    [InlineData("std::between(1, 1, 10)", true)]
    [InlineData("std::between(10, 1, 10)", false)]
    [InlineData("std::date(2024)", 1704067200L)]
    [InlineData("std::dateComponent(\"month\", std::date(2024))", 1L)]
    [InlineData("std::dateComponent(\"hour\", std::date())", 19L)]
    [InlineData("{[a,b]: 1}[a,b]", 1L)]
    [InlineData("-{[a,b]: 1}[a,b]", -1L)]
    [InlineData("if 1 < 2 then 2 else {[a,b]: 1}", 2L)]
    [InlineData("if 2 < 1 then 1 else if 1 == 1 then 2 else 3", 2L)]
    [InlineData("std::merge({[a,b]: 1}, {[a,b]: 2, [c,d]: 3})[a,b]", 2L)]
    [InlineData("1#", 1L)]
    public void TextsHaveValues(string text, object? expected)
    {
        // std::date() with no arguments reads this clock, so 19:30 UTC gives the hour 19 whenever
        // the test runs.
        var evening = new DefaultExpressionSolver { Clock = new FixedClock(new DateTimeOffset(2026, 5, 1, 19, 30, 0, TimeSpan.Zero)) };
        Assert.Equal(expected, evening.Solve(text, null, null));
    }

    /// <summary>
    /// The minus belongs to the literal in -9223372036854775808; inside brackets the digits stand
    /// alone, exceed long.MaxValue and fail. The names a, b and c are true here, so "not not a"
    /// fails for its form and not for a missing name.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("   ")]
    [InlineData("- -5")]
    [InlineData("not not a")]
    [InlineData("007")]
    [InlineData("{}")]
    [InlineData("a::b")]
    [InlineData("a.b(1)")]
    [InlineData("player1")]
    [InlineData("\"text\"")]
    [InlineData("ifa then b else c")]
    [InlineData("#1")]
    [InlineData("1 == (1 < 2)")]
    [InlineData("-(9223372036854775808)")]
    [InlineData("-(-9223372036854775808)")]
    [InlineData("9223372036854775807 + 1")]
    [InlineData("-9223372036854775808 * 1")]
    [InlineData("-9223372036854775808 / -1")]
    [InlineData("5 / 0")]
    [InlineData("5 % 0")]
    [InlineData("std::between(0, 10, 1)")]
    [InlineData("std::date(2024, 2, 30)")]
    [InlineData("std::date(4294967297)")]
    [InlineData("std::other()")]
    [InlineData("{[a,b]: 1}[a,c]")]
    [InlineData("{[a,b]: 1, [a,b]: 2}")]
    [InlineData("{[a,b]: -1}")]
    [InlineData("-5[a,b]")]
    [InlineData("if 1 then 2 else 3")]
    [InlineData("true")]
    [InlineData("huge")]
    public void WhatFailsHasNoValue(string text) =>
        Assert.Null(solver.Solve(text, name => name == "huge" ? ulong.MaxValue : name is "a" or "b" or "c" ? true : null, null));

    /// <summary>
    /// Both branches are evaluated whatever the condition says: a is true and b gives the result,
    /// yet c and the function are asked too. A callback with side effects therefore also runs for
    /// the branch not taken.
    /// </summary>
    [Fact]
    public void EverythingIsEvaluatedInTheOrderOfTheText()
    {
        var asked = new List<string>();
        Assert.Equal(1, solver.SolveInteger("if a then b else game::pick(c, \"x\")", Note, (name, arguments) => Note(name + arguments.Length)));
        Assert.Equal(["a", "b", "c", "game::pick2"], asked);

        object? Note(string name)
        {
            asked.Add(name);
            return name == "a" ? true : (byte)1;
        }
    }

    /// <summary>
    /// std::merge writes into its first argument and returns that same object, so the caller's own
    /// cost changes: coin goes from 50 to 10 and cash is added.
    /// </summary>
    [Fact]
    public void ACostCanBeMadeFromTheDefault()
    {
        var cost = new BundleDictionary();
        cost.TryAdd("coin", "amount", 50);
        var result = solver.SolveBundleDictionary("std::merge(_default, {[coin,amount]: 10, [cash,amount]: 1})", name => name == "_default" ? cost : null, null);
        Assert.Same(cost, result);
        Assert.Equal((10, 1), (cost["coin"]["amount"], cost["cash"]["amount"]));
        Assert.Null(solver.SolveBoolean("_default", _ => cost, null));
    }

    private sealed class FixedClock(DateTimeOffset now) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => now;
    }
}
