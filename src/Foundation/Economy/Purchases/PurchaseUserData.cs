using Foundation.Core;

namespace Foundation.Economy;

/// <summary>
/// Texts that go with purchases: by product while one is under way, by the store's transaction once it has come. The latter stay for good,
/// because the store may deliver a purchase again.
/// </summary>
internal sealed class PurchaseUserData(Lock gate, IPersistenceService persistenceService)
{
    private const string PersistenceDomain = "ZoInAppPurchases", TransactionKey = "TransactionUserData", ProductKey = "productUserData";

    private readonly Dictionary<string, string> byTransaction = Load(persistenceService, TransactionKey), byProduct = Load(persistenceService, ProductKey);

    public void Record(string productId, string? userData)
    {
        lock (gate)
        {
            if (userData is null) byProduct.Remove(productId);
            else byProduct[productId] = userData;
            Save(ProductKey, byProduct);
        }
    }

    /// <summary>The purchase has ended without a transaction.</summary>
    public string? Take(string productId)
    {
        lock (gate)
        {
            if (!byProduct.Remove(productId, out var userData)) return null;
            Save(ProductKey, byProduct);
            return userData;
        }
    }

    public void Attach(InAppPurchases.Transaction transaction)
    {
        lock (gate)
        {
            if (!byTransaction.TryGetValue(transaction.TransactionId, out var userData))
            {
                if (transaction is AppleTransaction apple && byTransaction.TryGetValue(apple.OriginalTransactionId, out userData)) { }
                else if (byProduct.Remove(transaction.ProductId, out userData)) Save(ProductKey, byProduct);
                else return;
                byTransaction[transaction.TransactionId] = userData;
                Save(TransactionKey, byTransaction);
            }
            transaction.UserData = userData;
        }
    }

    private static Dictionary<string, string> Load(IPersistenceService persistence, string key) =>
        persistence.Get<Dictionary<string, string>?>(key, PersistenceDomain, PersistenceScope.Device) ?? [];

    private void Save(string key, Dictionary<string, string> data) => persistenceService.Set(key, data, PersistenceDomain, PersistenceScope.Device);
}
