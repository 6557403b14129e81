namespace Foundation.Economy;

public delegate void OnUpdateEventHandler(WyxUpdate update);

/// <summary>The one way to spend and to earn: a caller names a transaction and gets one answer. Errors are values of the answer.</summary>
public interface IWyxService
{
    /// <summary>Every answer that the backend gave to a purchase, before its caller goes on; what was refused without asking stays with the caller.</summary>
    event OnUpdateEventHandler? OnUpdateEvent;

    bool CanPerformTransaction(ITransaction transaction, out ITransactionError? error);

    bool HasTransactionReachedLimit(ITransaction? transaction, out ITransactionError? error);

    Task<WyxUpdate> StartTransaction(ITransaction? transaction, AssociatedData? associatedData);
}

/// <summary>The service for code outside the container.</summary>
public static class WyxService
{
    public static IWyxService Implementation { get; set; } = null!;
}
