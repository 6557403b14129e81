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
