/*
 * Computes texts of the expression language for callers that want a typed answer or null. Each
 * Solve method passes its text to Evaluate, which has it parsed by ExpressionParser and walked by
 * a new DefaultExpressionVisitor, so nothing but the clock is shared between calls. A
 * ParseCanceledException, by which parser and visitor fail, ends there as null; EvaluateOrThrow
 * lets it through for callers that need the reason.
 */
using Antlr4.Runtime.Misc;

namespace Rules.Expressions;

public sealed class DefaultExpressionSolver : IExpressionSolver
{
    /// <summary>Tells std::date the time.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public bool? SolveBoolean(string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback) =>
        Evaluate(expression, variableCallback, functionCallback) as bool?;

    /// <summary>
    /// A value of another type is not converted: a text that gives true yields null here.
    /// </summary>
    public long? SolveInteger(string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback) =>
        Evaluate(expression, variableCallback, functionCallback) as long?;

    public BundleDictionary? SolveBundleDictionary(
        string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback) =>
        Evaluate(expression, variableCallback, functionCallback) as BundleDictionary;

    public object? Solve(string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback) =>
        Evaluate(expression, variableCallback, functionCallback) is { } value and (bool or long or BundleDictionary) ? value : null;

    private object? Evaluate(string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback)
    {
        if (string.IsNullOrWhiteSpace(expression)) return null;
        try
        {
            return EvaluateOrThrow(expression, variableCallback, functionCallback);
        }
        catch (ParseCanceledException)
        {
            // Errors thrown by the callbacks end here too, since the visitor wraps them.
            return null;
        }
    }

    /// <exception cref="ParseCanceledException">Says why the text has no value.</exception>
    public object? EvaluateOrThrow(string expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback) =>
        new DefaultExpressionVisitor(ExpressionParser.Vocabulary, variableCallback, functionCallback) { Clock = Clock }.Visit(ExpressionParser.Parse(expression));
}
