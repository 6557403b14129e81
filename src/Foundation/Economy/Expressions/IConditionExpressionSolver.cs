using Rules.Expressions;

namespace Foundation.Economy;

/// <summary>Tells whether the condition of a transaction holds for the player's wallet.</summary>
public interface IConditionExpressionSolver
{
    Func<string, object?>? VariableFetchCallback { get; set; }
    Func<string, object[], object?>? FunctionCallCallback { get; set; }

    /// <summary>Null when the text cannot be evaluated.</summary>
    bool? SolveConditionExpression(string? conditionExpression);
}

public sealed class DefaultConditionExpressionSolver(
    IExpressionSolver? expressionSolver, IWallet? wallet, IBundleDictionaryHandler? bundleDictionaryHandler, IWyxFunctionsHandler? functionsHandler)
    : WalletExpressionSolver(wallet, bundleDictionaryHandler, functionsHandler), IConditionExpressionSolver
{
    public bool? SolveConditionExpression(string? conditionExpression)
    {
        Begin();
        return expressionSolver?.SolveBoolean(conditionExpression, FetchVariable, CallFunction);
    }
}
