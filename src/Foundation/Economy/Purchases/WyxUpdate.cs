namespace Foundation.Economy;

/// <summary>The answer to one transaction or one wallet update.</summary>
/// <param name="ContextData">Messages that the server attached to the update, each kept whole as bytes.</param>
public sealed record WyxUpdate(
    TransactionResult? TransactionResult,
    AssociatedData? AssociatedData = null,
    IProductPropertyContainer<IProductPropertyValueChange>? Changes = null,
    IReadOnlyCollection<byte[]>? ContextData = null);

public class TransactionResult(ITransaction? transaction, bool success, ITransactionError? error = null)
{
    public ITransaction? Transaction { get; } = transaction;
    public bool Success { get; } = success;

    /// <summary>A successful result never carries one.</summary>
    public ITransactionError? Error { get; } = success ? null : error;

    /// <summary>The server could not check the receipt: the store keeps the purchase, and delivers it again at the next start.</summary>
    public bool IsPaidButNotGranted => Error is InAppPurchaseTransactionError { Type: InAppPurchaseTransactionErrorType.RetryLater };
}

/// <summary>That of a purchase for money, with what the store asked for.</summary>
public sealed class InAppPurchaseTransactionResult : TransactionResult
{
    public InAppPurchaseTransactionResult(ITransaction? transaction, InAppPurchases.Transaction? inAppPurchaseTransaction, bool success, ITransactionError? error = null)
        : this(transaction, inAppPurchaseTransaction?.ProductId, success, error) => InAppPurchaseTransaction = inAppPurchaseTransaction;

    public InAppPurchaseTransactionResult(ITransaction? transaction, string? productId, bool success, ITransactionError? error = null) : base(transaction, success, error)
    {
        DefaultPrice = (transaction?.Cost as IInAppPurchaseCost)?.InAppPurchase?.GetAmount();
        if (productId is null || InAppPurchasesService.Implementation is not { } store) return;
        (LocalPrice, LocalCurrencyCode) = (store.PriceForProduct(productId), store.CurrencyCodeForProduct(productId));
    }

    public InAppPurchases.Transaction? InAppPurchaseTransaction { get; }

    /// <summary>In the player's currency, which is <see cref="LocalCurrencyCode"/>.</summary>
    public double? LocalPrice { get; }

    public string? LocalCurrencyCode { get; }

    /// <summary>In US dollars, as the tables have it.</summary>
    public double? DefaultPrice { get; }
}
