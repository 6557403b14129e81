using Foundation.Core;

namespace Game.Accounts;

/// <summary>Signs in with Apple, and keeps what each sign-in gave: names and address come with the first one only.</summary>
public sealed class DefaultAppleSignInService : IAppleSignInService, AppleSignInBindingsListener
{
    private const string Domain = "ZoAppleSignIn", CurrentUserId = "currentUserId";

    private readonly IPersistenceService persistenceService;

    /// <summary>By Apple's user id.</summary>
    private readonly Dictionary<string, Credential> credentialCache = [];

    private Credential? currentCredential;
    private TaskCompletionSource<SignInOperationResult>? signInPromise;
    private TaskCompletionSource<SignInStatusOperationResult>? signInStatusPromise;

    public DefaultAppleSignInService(IPersistenceService persistenceService)
    {
        this.persistenceService = persistenceService;
        AppleSignInBindings.SetListener(this);
    }

    public event Action? OnCredentialRevoked;

    public bool ClearCredentialsWhenNotSignedIn { get; set; }

    public bool IsSupported() => AppleSignInBindings.IsSupported();

    public async Task<SignInOperationResult> SignIn()
    {
        if (signInPromise is null && (await GetSignInStatus()).Credential is { RefreshToken.Length: > 0 } known) return new SignInOperationResult(known);
        // Somebody else may have begun meanwhile.
        if (signInPromise is { } pending) return await pending.Task;
        var promise = signInPromise = new TaskCompletionSource<SignInOperationResult>();
        AppleSignInBindings.SignIn(GetCurrentCredential()?.UserId);
        return await promise.Task;
    }

    public Task<SignInStatusOperationResult> GetSignInStatus()
    {
        if (signInStatusPromise is { } pending) return pending.Task;
        if (GetCurrentCredential() is not { } current)
        {
            if (ClearCredentialsWhenNotSignedIn) ClearCredentials();
            return Task.FromResult(new SignInStatusOperationResult(null));
        }
        var promise = signInStatusPromise = new TaskCompletionSource<SignInStatusOperationResult>();
        AppleSignInBindings.GetSignInStatus(current.UserId);
        return promise.Task;
    }

    public void UpdateCredential(Credential credential)
    {
        if (UpdateCacheCredential(credential) is { } updated) StoreCredential(updated);
    }

    public void SignOut()
    {
        if (ClearCredentialsWhenNotSignedIn)
        {
            ClearCredentials();
            return;
        }
        persistenceService.Delete(CurrentUserId, Domain, PersistenceScope.Device);
        currentCredential = null;
    }

    public void ClearCredentials()
    {
        currentCredential = null;
        credentialCache.Clear();
        persistenceService.DeleteDomain(Domain, PersistenceScope.Device);
    }

    void AppleSignInBindingsListener.OnGetSignInState(string? userId, bool signedIn, int errorCode, string? errorMessage)
    {
        if (signInStatusPromise is not { } promise) return;
        signInStatusPromise = null;
        if (IsError(errorCode))
        {
            promise.TrySetResult(new SignInStatusOperationResult(null, errorMessage ?? ""));
            return;
        }
        if (!signedIn && ClearCredentialsWhenNotSignedIn) ClearCredentials();
        promise.TrySetResult(new SignInStatusOperationResult(signedIn ? GetCredential(userId) : null));
    }

    void AppleSignInBindingsListener.OnSignIn(
        string? email, string? firstName, string? familyName, string? userId, string? userData, byte[]? identityToken, byte[]? authorizationCode,
        AuthorizationScope[]? authorizationScopes, bool isRealUser, int errorCode, string? errorMessage)
    {
        if (signInPromise is not { } promise) return;
        signInPromise = null;
        if (IsError(errorCode))
        {
            promise.TrySetResult(new SignInOperationResult(null, errorMessage ?? ""));
            return;
        }
        promise.TrySetResult(new SignInOperationResult(UpdateCurrentCredential(new Credential
        {
            Email = email, FirstName = firstName, FamilyName = familyName, UserId = userId, UserData = userData,
            IdentityToken = identityToken, AuthorizationCode = authorizationCode,
            AuthorizedScopes = authorizationScopes is { Length: > 0 } ? [.. authorizationScopes] : null, IsRealUser = isRealUser,
        })));
    }

    void AppleSignInBindingsListener.OnSignInCredentialRevoked()
    {
        var revoked = GetCurrentCredential();
        if (ClearCredentialsWhenNotSignedIn) ClearCredentials();
        if (revoked is not null) OnCredentialRevoked?.Invoke();
    }

    private static bool IsError(int errorCode) => errorCode >= 1;

    private Credential? UpdateCurrentCredential(Credential credential)
    {
        // What is stored from an earlier sign-in goes into the cache, and from there into the new one.
        GetCredential(credential.UserId);
        if (UpdateCacheCredential(credential) is not { IsValid: true } merged) return null;
        currentCredential = merged;
        StoreCredential(merged);
        persistenceService.Set(CurrentUserId, merged.UserId, Domain, PersistenceScope.Device);
        return merged;
    }

    private Credential? UpdateCacheCredential(Credential credential)
    {
        if (!credential.IsValid) return null;
        if (!credentialCache.TryGetValue(credential.UserId!, out var cached)) cached = credentialCache[credential.UserId!] = new Credential();
        cached.UpdateFrom(credential);
        return cached;
    }

    private void StoreCredential(Credential credential) =>
        persistenceService.Set(credential.UserId!, new CredentialData(credential), Domain, PersistenceScope.Device);

    private Credential? GetCurrentCredential()
    {
        if (currentCredential is { IsValid: true }) return currentCredential;
        return currentCredential = GetCredential(persistenceService.Get<string?>(CurrentUserId, Domain, PersistenceScope.Device));
    }

    /// <summary>Null when there is no valid one.</summary>
    private Credential? GetCredential(string? userId)
    {
        if (string.IsNullOrEmpty(userId)) return null;
        if (credentialCache.GetValueOrDefault(userId) is { IsValid: true } cached) return cached;
        if (persistenceService.Get<CredentialData?>(userId, Domain, PersistenceScope.Device)?.GetCredential() is not { IsValid: true } stored) return null;
        return credentialCache[userId] = stored;
    }
}
