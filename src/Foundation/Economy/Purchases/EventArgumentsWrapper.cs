/*
 * Unpacks a positional argument array into typed properties, with defaults for entries that are
 * missing at its end.
 */
namespace Foundation.Economy;

public enum TransactionFailType { ERROR, INSUFFICIENT_FUNDS }

/// <summary>What the three events of <see cref="PendingPurchaseWyxUpdateHandler"/> carry.</summary>
public sealed class EventArgumentsWrapper(object?[] args)
{
    /// <summary>
    /// A missing entry gives null, but one of another type makes the cast throw.
    /// </summary>
    public string? TransactionId { get; } = (string?)args.ElementAtOrDefault(0);
    public IReadOnlyCollection<IProductPropertyValueChange>? ChangedValues { get; } = (IReadOnlyCollection<IProductPropertyValueChange>?)args.ElementAtOrDefault(1);
    public IReadOnlyCollection<byte[]>? ContextData { get; } = (IReadOnlyCollection<byte[]>?)args.ElementAtOrDefault(2);
    /// <summary>
    /// With three entries or fewer there is none to read, and ERROR stands.
    /// </summary>
    public TransactionFailType FailType { get; } = args.Length > 3 ? (TransactionFailType)args[3]! : TransactionFailType.ERROR;
}
