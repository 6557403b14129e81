namespace Rules.Expressions;

/// <summary>
/// Computes texts of the wallet's language. What cannot be parsed or evaluated gives null, never an exception.
/// The callbacks give the values of variables, and of functions outside "std::"; null from them fails the evaluation.
/// </summary>
public interface IExpressionSolver
{
    bool? SolveBoolean(string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback);

    long? SolveInteger(string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback);

    BundleDictionary? SolveBundleDictionary(
        string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback);

    /// <returns>A bool, a long or a <see cref="BundleDictionary"/>.</returns>
    object? Solve(string? expression, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback);
}
