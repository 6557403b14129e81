namespace Game.Accounts;

/// <summary>Knows for this run what the player has answered about targeted ads.</summary>
public sealed class ConsentManager
{
    private ConsentData? cachedConsentData;

    /// <summary>Sends an answer that is news to the server. True as well when there was no need to.</summary>
    public bool SetUserAnswer(ConsentType type, bool answer)
    {
        if (!ShouldSendConsentToServer(answer)) return true;
        var isSet = GDPR.SetUserAnswer(type, answer);
        GDPR.FetchCurrentConsents(false);
        return isSet;
    }

    public bool ShouldSendConsentToServer(bool answer) =>
        cachedConsentData is not { } known || known.state == ConsentState.NotSeen || known.shouldAskConsent || known.consentIsGiven != answer;

    public bool ShouldAskQuorvixConsent() => cachedConsentData is not { } known || (!known.consentIsGiven && known.shouldAskConsent);

    public bool IsPopupConsentTypeIabCertified() => cachedConsentData?.consentPopupType == ConsentPopupType.Iab;

    public void SaveConsents(FetchConsentResult result, ConsentData[] data)
    {
        if (result != FetchConsentResult.Success) return;
        foreach (var consent in data)
            if (consent.type == ConsentType.TargetedAds) cachedConsentData = consent;
    }
}
