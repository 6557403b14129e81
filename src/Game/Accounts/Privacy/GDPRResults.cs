/*
 * Names the outcomes of the privacy requests. The native library's numbers are cast straight to
 * these enums, so the position of each name is its meaning: inserting or reordering one would
 * shift the rest.
 */
namespace Game.Accounts;

public enum FetchConsentResult
{
    Success, AlreadyFetching, NoUserId, NoEndpointUrl, NoToken, InvalidToken, MissingCountry, ServerError, ConnectionError, UnknownError,
}

/// <summary>
/// Numbers differ between the enums: AlreadyFetching is 2 here but 1 in FetchConsentResult.
/// </summary>
public enum FetchForgetStatusResult
{
    ForgetScheduled, ForgetNotScheduled, AlreadyFetching, NoUserId, NoEndpointUrl, NoToken, InvalidToken, MissingCountry, ServerError, ConnectionError, UnknownError,
}

public enum ForgetUserResult
{
    ForgetUserResultSuccess, ForgetUserResultPermissionDeniedError, ForgetUserResultAlreadyScheduledError, ForgetUserResultNoUserIdError,
    ForgetUserResultUnknownError,
}

public enum CancelForgetUserResult
{
    CancelForgetUserResultSuccess, CancelForgetUserResultPermissionDeniedError, CancelForgetUserResultUserNotFoundError,
    CancelForgetUserResultUserCannotRevokeError, CancelForgetUserResultDeletionAlreadyStartedError, CancelForgetUserResultNoUserIdError,
    CancelForgetUserResultUnknownError,
}
