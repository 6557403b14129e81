/*
 * Describes failed transactions as records grouped by stage and kind, tied together by the empty
 * ITransactionError interface. A result can thus carry any of them, and callers match on the
 * record type first and on its Type second.
 */
namespace Foundation.Economy;

/// <summary>Why a transaction failed. Errors are values: nothing is thrown.</summary>
public interface ITransactionError;

public enum GeneralTransactionErrorType
{
    Unspecified, InvalidTransaction, InvalidSetup, UnsatisfiedCondition, ExpressionError, TransactionLimitReached,
}

public sealed record GeneralTransactionError(GeneralTransactionErrorType Type = GeneralTransactionErrorType.Unspecified) : ITransactionError;

public enum PreInAppPurchaseTransactionErrorType { Unspecified, InvalidType, RegisterFailed, InvalidSku, NotAllowed }

public sealed record PreInAppPurchaseTransactionError(
    PreInAppPurchaseTransactionErrorType Type = PreInAppPurchaseTransactionErrorType.Unspecified) : ITransactionError;

/// <summary>
/// InsufficientFunds is the value that GetFailType singles out; the others end as a general error.
/// </summary>
public enum SoftPurchaseTransactionErrorType { Unspecified, UnknownTransaction, InsufficientFunds }

public sealed record SoftPurchaseTransactionError(
    SoftPurchaseTransactionErrorType Type = SoftPurchaseTransactionErrorType.Unspecified) : ITransactionError;

/// <summary>
/// Cancelled is published as a cancellation instead of a failure, and RetryLater makes
/// IsPaidButNotGranted true.
/// </summary>
public enum InAppPurchaseTransactionErrorType { Unspecified, Cancelled, UnknownTransaction, InvalidReceipt, RetryLater, CodeAndMessage }

public sealed record InAppPurchaseTransactionError(
    InAppPurchaseTransactionErrorType Type = InAppPurchaseTransactionErrorType.Unspecified, int Code = 0, string? Message = null) : ITransactionError
{
    /// <summary>
    /// Sets the type to CodeAndMessage, so a code cannot be given this way under another type.
    /// </summary>
    public InAppPurchaseTransactionError(int code, string? message) : this(InAppPurchaseTransactionErrorType.CodeAndMessage, code, message) { }
}

public enum ProcessInAppPurchaseTransactionResult { Validated, Invalidated, RetryLaterAutomatically, NotProcessed }
