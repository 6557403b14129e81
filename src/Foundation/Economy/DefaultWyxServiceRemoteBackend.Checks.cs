/*
 * Looks for a reason to refuse a transaction before the server is asked. CanPerformTransaction
 * goes through claims limit, condition and product cost in this order and reports the first
 * obstacle. The limit check reads the claim counts that server messages fill in, and the two
 * switches turn off the condition and cost checks, but not the limit.
 */
using static Foundation.Economy.GeneralTransactionErrorType;

namespace Foundation.Economy;

// What the client can refuse by itself. The server checks everything again.
public sealed partial class DefaultWyxServiceRemoteBackend
{
    public bool CheckConditionExpressionLocally { get; set; } = true;

    public bool CheckProductCostLocally { get; set; } = true;

    /// <summary>
    /// Without a limit or a recorded count the answer is false. With a limit of 3, two claims pass
    /// and three do not.
    /// </summary>
    public bool HasTransactionReachedLimit(ITransaction transaction) =>
        transaction.ClaimsLimit is { } limit && transactionTimesClaimed.TryGetValue(transaction.Name, out var claimed) && claimed >= (long)limit;

    public bool CanPerformTransaction(ITransaction transaction, out ITransactionError? error)
    {
        error = FindObstacle(transaction);
        return error is null;
    }

    private ITransactionError? FindObstacle(ITransaction transaction)
    {
        if (HasTransactionReachedLimit(transaction)) return new GeneralTransactionError(TransactionLimitReached);
        if (CheckConditionExpressionLocally && !string.IsNullOrEmpty(transaction.ConditionExpression))
        {
            if (conditionExpressionSolver is null) return new GeneralTransactionError(InvalidSetup);
            var isSatisfied = conditionExpressionSolver.SolveConditionExpression(transaction.ConditionExpression);
            // The solver has three answers: true goes on, false is an unsatisfied condition, and
            // null an expression that gave no result.
            if (isSatisfied != true) return new GeneralTransactionError(isSatisfied is null ? ExpressionError : UnsatisfiedCondition);
        }
        // A cost of another kind than IProductCost is not checked here and raises no obstacle.
        return CheckProductCostLocally && transaction.Cost is IProductCost cost ? FindObstacleInCost(transaction, cost) : null;
    }

    private ITransactionError? FindObstacleInCost(ITransaction transaction, IProductCost cost)
    {
        if (wallet is null) return new GeneralTransactionError(InvalidSetup);
        var price = cost.ProductPropertyValues.GetValues();
        if (!string.IsNullOrEmpty(transaction.CostOverrideExpression))
        {
            if (bundleExpressionSolver is null) return new GeneralTransactionError(InvalidSetup);
            if (bundleExpressionSolver.SolveBundleExpression(transaction.CostOverrideExpression, price) is not { } changed)
                return new GeneralTransactionError(ExpressionError);
            // The override replaces the listed price, so the wallet is asked about the amounts
            // that result from it.
            price = changed;
        }
        return wallet.CanAfford(price) ? null : new SoftPurchaseTransactionError(SoftPurchaseTransactionErrorType.InsufficientFunds);
    }
}
