using Rules.Expressions;

namespace Foundation.Economy;

/// <summary>Gives expressions what the wallet knows. One evaluation at a time: what a text has changed in "_current" it sees again.</summary>
public abstract class WalletExpressionSolver(IWallet? wallet, IBundleDictionaryHandler? bundleDictionaryHandler, IWyxFunctionsHandler? functionsHandler)
{
    private BundleDictionary? walletBundleDictionary;

    /// <summary>Asked for every variable that the wallet does not have.</summary>
    public Func<string, object?>? VariableFetchCallback { get; set; }

    /// <summary>Asked for every function that the wallet does not have.</summary>
    public Func<string, object[], object?>? FunctionCallCallback { get; set; }

    protected void Begin() => walletBundleDictionary = null;

    protected virtual object? FetchVariable(string name) => name switch
    {
        "_current" => walletBundleDictionary ??= bundleDictionaryHandler?.ConvertToBundleDictionary(wallet?.GetValues()),
        "_default" => null,
        _ => VariableFetchCallback?.Invoke(name),
    };

    protected object? CallFunction(string name, object[] arguments) => functionsHandler?.IsWyxFunction(name) == true
        ? functionsHandler.CallWyxFunction(name, arguments)
        : FunctionCallCallback?.Invoke(name, arguments);
}
