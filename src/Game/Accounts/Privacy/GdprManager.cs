/*
 * Connects the consent library, the game's own privacy hooks and the stored consent. SetupGdpr
 * opens a session and asks for the current consents; the answer comes back through the GDPR event
 * and is kept in Consent. A popup, the library's or the game's, ends in SetTargetedAdsConsent,
 * which passes the player's choice on.
 */
using Foundation.Core;

namespace Game.Accounts;

/// <summary>What the game does for the player's privacy: sets the consent library up for each session, and knows its answers.</summary>
public sealed class GdprManager
{
    private readonly IUserPrivacyImplementation userPrivacyImplementation;
    private Action<bool>? onCloseCallback;

    public GdprManager(IUserPrivacyImplementation userPrivacyImplementation, IUserAccountDeletionImplementation userAccountDeletionImplementation)
    {
        this.userPrivacyImplementation = userPrivacyImplementation;
        AccountDeletion = new AccountDeletion(userAccountDeletionImplementation);
        IabConsentManager = new IabConsentManager(this);
        GDPR.ConsentsResponseListeners += ConsentsResponseListeners;
    }

    public ConsentManager Consent { get; } = new();

    public AccountDeletion AccountDeletion { get; }

    public IabConsentManager IabConsentManager { get; }

    /// <summary>
    /// Turns true with the first successful fetch and stays so; a later failure does not take it
    /// back.
    /// </summary>
    public bool ReceivedSuccessfulVorrelServerResponse { get; private set; }

    /// <summary>Does nothing where there is no server for it.</summary>
    public void SetupGdpr(string userID, string gdprToken)
    {
        var endPoint = BuildEnvironmentRouter.Instance?.Settings.VorrelEndPoint;
        if (string.IsNullOrEmpty(gdprToken) || string.IsNullOrEmpty(userID) || string.IsNullOrEmpty(endPoint)) return;
        // The fetch below depends on this call's success, while the API version is set either way.
        var isSetUp = GDPR.SetupWithCustomToken(userID, gdprToken, endPoint, "");
        GDPR.setUserConsentApiVersion(UserConsentApiVersion.Version4);
        if (!isSetUp) return;
        // Removing before adding keeps the handler subscribed once, however often a session is set
        // up. It also restores the subscription after GDPR has emptied its listeners on
        // GameLoop.Created. It must stand before the fetch, or the answer could be missed.
        GDPR.ConsentsResponseListeners -= ConsentsResponseListeners;
        GDPR.ConsentsResponseListeners += ConsentsResponseListeners;
        GDPR.FetchCurrentConsents(false);
    }

    public void ShowIabCertifiedConsentPopup(Action<bool>? onConsentFinished) => IabConsentManager.RequestConsentIfRequired(onConsentFinished);

    public void ShowQuorvixConsentPopup(Action<bool>? closeCallback)
    {
        onCloseCallback = closeCallback;
        userPrivacyImplementation.ShowGDPRPopup(AcceptTargetedAds, RejectTargetedAds);
    }

    public void SetTargetedAdsConsent(bool consent)
    {
        // The game's hook hears the choice first, then the server if it is news, and the popup's
        // callback last, since that may move the flow on.
        userPrivacyImplementation.OnSetGDPRConsent(consent);
        Consent.SetUserAnswer(ConsentType.TargetedAds, consent);
        onCloseCallback?.Invoke(consent);
    }

    public void AcceptTargetedAds() => SetTargetedAdsConsent(true);

    public void RejectTargetedAds() => SetTargetedAdsConsent(false);

    public void ConsentsResponseListeners(FetchConsentResult result, ConsentData[] data)
    {
        // A failed fetch leaves the consent known so far untouched.
        if (result != FetchConsentResult.Success) return;
        Consent.SaveConsents(result, data);
        ReceivedSuccessfulVorrelServerResponse = true;
    }
}
