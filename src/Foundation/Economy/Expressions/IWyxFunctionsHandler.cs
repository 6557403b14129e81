/*
 * Answers the one function that the wallet adds to expressions, "wyx::is_server_triggered", which
 * takes no arguments and gives false. WalletExpressionSolver asks IsWyxFunction first and passes
 * other names to its own callback.
 */
namespace Foundation.Economy;

/// <summary>The functions that only the wallet's expressions have.</summary>
public interface IWyxFunctionsHandler
{
    bool IsWyxFunction(string functionName);

    object? CallWyxFunction(string functionName, object[] arguments);
}

public sealed class DefaultWyxFunctionsHandler : IWyxFunctionsHandler
{
    private const string WyxFunctionPrefix = "wyx::";
    private const string IsServerTriggered = "is_server_triggered";

    public bool IsWyxFunction(string functionName) => functionName == WyxFunctionPrefix + IsServerTriggered;

    public object? CallWyxFunction(string functionName, object[] arguments)
    {
        // A name without the prefix gives null, while a prefixed but unknown one such as
        // "wyx::foo" throws "Function foo not found".
        if (!functionName.StartsWith(WyxFunctionPrefix, StringComparison.Ordinal)) return null;
        if (!IsWyxFunction(functionName)) throw new ArgumentException($"Function {functionName[WyxFunctionPrefix.Length..]} not found");
        // Whatever runs here was begun by the player.
        return arguments.Length == 0 ? false : throw new ArgumentException($"Invalid number of parameters for {functionName}");
    }
}
