namespace Foundation.Economy;

/// <summary>Proves to the server that a store was paid.</summary>
public interface Receipt;

/// <param name="Data">As the store has written it: the signature covers every byte.</param>
public sealed record GooglePlayReceipt(string Data, string Signature) : Receipt;

public sealed record AppleReceipt(byte[] Data) : Receipt;

/// <summary>Whether a store shows a product on the game's page.</summary>
public enum PromotionVisibility { Default, Show, Hide }

public static class InAppPurchases
{
    /// <summary>What a store answers to a request.</summary>
    /// <param name="Error">Null on success.</param>
    public abstract record OperationResult(string? Error)
    {
        public bool Success => Error is null;
    }

    /// <summary>What a store reports of a purchase.</summary>
    public class Transaction(
        string productId, string transactionId, bool isRestore, DateTime? purchaseDate, DateTime? subscriptionExpirationDate,
        Receipt? receipt, string? userData)
    {
        public string ProductId { get; } = productId;
        public string TransactionId { get; } = transactionId;

        /// <summary>Bought earlier, perhaps on another device.</summary>
        public bool IsRestore { get; } = isRestore;

        public Receipt? Receipt { get; } = receipt;
        public DateTime? PurchaseDate { get; } = purchaseDate;
        public DateTime? SubscriptionExpirationDate { get; } = subscriptionExpirationDate;

        /// <summary>What was handed to the store with the purchase.</summary>
        public string? UserData { get; set; } = userData;
    }
}
