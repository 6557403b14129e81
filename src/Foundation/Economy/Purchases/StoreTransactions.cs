namespace Foundation.Economy;

/// <summary>As this store reports it: its token is the transaction's id.</summary>
public sealed class GooglePlayTransaction(
    string productId, string transactionId, string orderId, bool isRestore, bool isPendingPayment,
    DateTime? purchaseDate, DateTime? subscriptionExpirationDate, Receipt receipt)
    : InAppPurchases.Transaction(productId, transactionId, isRestore, purchaseDate, subscriptionExpirationDate, receipt, null)
{
    public string OrderId { get; } = orderId;

    /// <summary>The buyer still has to pay.</summary>
    public bool IsPendingPayment { get; } = isPendingPayment;
}

public sealed class AppleTransaction(
    string productId, string transactionId, string originalTransactionId, bool isRestore, DateTime? purchaseDate, DateTime? subscriptionExpirationDate, Receipt receipt)
    : InAppPurchases.Transaction(productId, transactionId, isRestore, purchaseDate, subscriptionExpirationDate, receipt, null)
{
    /// <summary>Of the purchase that this one restores.</summary>
    public string OriginalTransactionId { get; } = originalTransactionId;
}
