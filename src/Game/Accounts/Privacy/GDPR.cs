using Engine;

namespace Game.Accounts;

public interface GDPRInterface
{
    void SetUserConsentApiVersion(UserConsentApiVersion version);
    bool SetupWithCustomToken(string userId, string userToken, string endPointUrl, string country);
    void FetchCurrentConsents(bool forceImmediateResponse);
    bool SetUserAnswer(ConsentType type, bool answer);
    void ForgetUser();
    void FetchForgetStatus();
    void CancelForgetUser();
}

/// <summary>What a player decides about his data: consents, and the deletion of his account. Requests return at once; answers come to the listeners.</summary>
public static class GDPR
{
    private static readonly GDPRInterface implementation = new GDPRMobileImplementation();

    /// <summary>Whoever listens as long as the game runs is not to be known in the next run.</summary>
    static GDPR() => GameLoop.Created += static () => ConsentsResponseListeners = null;

    public static event Action<FetchConsentResult, ConsentData[]>? ConsentsResponseListeners;

    /// <summary>The deadline, in UTC, means something only with <see cref="FetchForgetStatusResult.ForgetScheduled"/>.</summary>
    public static event Action<FetchForgetStatusResult, DateTime>? ForgetStatusResponseListeners;

    public static event Action<ForgetUserResult>? ForgetUserResponseListeners;
    public static event Action<CancelForgetUserResult>? CancelForgetUserResponseListeners;

    public static void setUserConsentApiVersion(UserConsentApiVersion version) => implementation.SetUserConsentApiVersion(version);

    public static bool SetupWithCustomToken(string userId, string userToken, string endPointUrl, string country) =>
        implementation.SetupWithCustomToken(userId, userToken, endPointUrl, country);

    public static void FetchCurrentConsents(bool forceImmediateResponse) => implementation.FetchCurrentConsents(forceImmediateResponse);

    public static bool SetUserAnswer(ConsentType type, bool answer) => implementation.SetUserAnswer(type, answer);

    public static void ForgetUser() => implementation.ForgetUser();

    public static void FetchForgetStatus() => implementation.FetchForgetStatus();

    public static void CancelForgetUser() => implementation.CancelForgetUser();

    internal static void OnConsents(FetchConsentResult result, ConsentData[] data) => ConsentsResponseListeners?.Invoke(result, data);

    internal static void OnForgetStatus(FetchForgetStatusResult result, DateTime deadline) => ForgetStatusResponseListeners?.Invoke(result, deadline);

    internal static void OnForgetUser(ForgetUserResult result) => ForgetUserResponseListeners?.Invoke(result);

    internal static void OnCancelForgetUser(CancelForgetUserResult result) => CancelForgetUserResponseListeners?.Invoke(result);
}
