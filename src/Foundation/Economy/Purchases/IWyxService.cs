namespace Foundation.Economy;

public delegate void OnUpdateEventHandler(WyxUpdate update);

/// <summary>The one way to spend and to earn: a caller names a transaction and gets one answer. Errors are values of the answer.</summary>
public interface IWyxService
{
    /// <summary>Every answer that the backend gave to a purchase, before its caller goes on; what was refused without asking stays with the caller.</summary>
    event OnUpdateEventHandler? OnUpdateEvent;

    /// <summary>Which transaction a store product pays when its purchase doesn't say so; else the only one that sells it.</summary>
    Func<string, ITransaction?>? DefaultTransactionCallback { get; set; }

    bool CanPerformTransaction(ITransaction transaction, out ITransactionError? error);

    bool HasTransactionReachedLimit(ITransaction? transaction, out ITransactionError? error);

    Task<WyxUpdate> StartTransaction(ITransaction? transaction, AssociatedData? associatedData);

    /// <summary>What the store asks for, in the player's currency; false while it doesn't know the product.</summary>
    bool TryGetRealPriceStringForProduct(string productId, out string price);

    /// <summary>Makes the store's products known to it.</summary>
    /// <param name="transactions">Null: all.</param>
    Task<RegisterResult> RegisterInAppSkus(IEnumerable<ITransaction>? transactions);
}

/// <summary>The service for code outside the container.</summary>
public static class WyxService
{
    public static IWyxService Implementation { get; set; } = null!;
}
