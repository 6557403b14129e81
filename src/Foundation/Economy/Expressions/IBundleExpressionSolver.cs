/*
 * Evaluates a bundle expression against the wallet and turns the outcome into product values.
 * SolveBundleExpression resets the state, then hands FetchVariable and CallFunction to the
 * expression solver as its source of names. "_default" is answered here, the rest by
 * WalletExpressionSolver. That state lives in fields, so evaluations on one instance must not
 * overlap.
 */
using Rules.Expressions;

namespace Foundation.Economy;

/// <summary>Tells what a transaction costs this player, where that depends on his wallet.</summary>
public interface IBundleExpressionSolver
{
    Func<string, object?>? VariableFetchCallback { get; set; }
    Func<string, object[], object?>? FunctionCallCallback { get; set; }

    /// <param name="defaultBundle">What the text knows as "_default".</param>
    /// <returns>Null when the text cannot be evaluated.</returns>
    IReadOnlyCollection<IProductPropertyValue>? SolveBundleExpression(string? bundleExpression, IReadOnlyCollection<IProductPropertyValue>? defaultBundle);
}

public sealed class DefaultBundleExpressionSolver(
    IExpressionSolver? expressionSolver, IWallet? wallet, IBundleDictionaryHandler? bundleDictionaryHandler, IWyxFunctionsHandler? functionsHandler)
    : WalletExpressionSolver(wallet, bundleDictionaryHandler, functionsHandler), IBundleExpressionSolver
{
    private readonly IBundleDictionaryHandler? bundleDictionaryHandler = bundleDictionaryHandler;
    private IReadOnlyCollection<IProductPropertyValue>? defaultBundle;
    private BundleDictionary? defaultBundleDictionary;

    public IReadOnlyCollection<IProductPropertyValue>? SolveBundleExpression(
        string? bundleExpression, IReadOnlyCollection<IProductPropertyValue>? defaultBundle)
    {
        // Dictionaries left from the last evaluation must go first, or this text would start from
        // what the previous one changed in them.
        Begin();
        (this.defaultBundle, defaultBundleDictionary) = (defaultBundle, null);
        return bundleDictionaryHandler?.ConvertFromBundleDictionary(expressionSolver?.SolveBundleDictionary(bundleExpression, FetchVariable, CallFunction));
    }

    /// <summary>
    /// Converted on first use and then kept, so that each mention of "_default" in one text means
    /// the same dictionary.
    /// </summary>
    protected override object? FetchVariable(string name) => name == "_default"
        ? defaultBundleDictionary ??= bundleDictionaryHandler?.ConvertToBundleDictionary(defaultBundle)
        : base.FetchVariable(name);
}
