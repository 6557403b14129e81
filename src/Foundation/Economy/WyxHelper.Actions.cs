using Engine;
using Foundation.Core;

namespace Foundation.Economy;

public static class WyxHelperEvents
{
    /// <summary>The player wanted what he cannot pay.</summary>
    /// <param name="ProductId">The currency.</param>
    /// <param name="Amount">How much is missing.</param>
    public sealed record OnNotEnoughCurrencyEvent(string ProductId, long Amount);
}

/// <summary>Runs transactions by name.</summary>
public static partial class WyxHelper
{
    /// <summary>Ends when the callback, which always learns the result once, has run.</summary>
    public static async Task PerformTransaction(
        string? transactionId, Action<TransactionResult>? onTransactionCompleted, string? placement = null, string? context = null) =>
        onTransactionCompleted.RaiseGuarded(typeof(WyxHelper), await Perform(transactionId, new AssociatedData(context, placement)));

    /// <returns>False when the wallet cannot pay: then nothing was tried, and the callback hears nothing.</returns>
    public static async Task<bool> CheckIfEnoughCurrencyAndPerformTransaction(
        string transactionId, Action<TransactionResult>? callback, string? placement = null, string? context = null)
    {
        if (!HasEnoughCurrency(transactionId, out var currencyProductId, out var currencyMissingAmount))
        {
            SendNotEnoughCurrencyEvent(currencyProductId, currencyMissingAmount);
            return false;
        }
        await PerformTransaction(transactionId, callback, placement, context);
        return true;
    }

    /// <summary>Makes everything that is sold for money known to the store.</summary>
    public static Task<RegisterResult> RegisterInAppPurchases() => WyxService.Implementation.RegisterInAppSkus(null);

    public static void SendNotEnoughCurrencyEvent(string currencyProductId, long currencyMissingAmount = 0) =>
        GlobalEventDispatcher.Publish(new WyxHelperEvents.OnNotEnoughCurrencyEvent(currencyProductId, currencyMissingAmount));

    private static async Task<TransactionResult> Perform(string? transactionId, AssociatedData associatedData)
    {
        if (string.IsNullOrEmpty(transactionId)) return new TransactionResult(null, false);
        try
        {
            var update = await WyxService.Implementation.StartTransaction(GetTransaction(transactionId), associatedData);
            return update.TransactionResult ?? new TransactionResult(null, false);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"transaction {transactionId}");
            return new TransactionResult(null, false);
        }
    }
}
