/*
 * Requests the library's popup with itself as the listener, passes the player's choice to
 * GdprManager, and then tells the caller whether the popup worked.
 */
using Engine;

namespace Game.Accounts;

/// <summary>Lets the consent library ask with its own, certified popup.</summary>
public sealed class IabConsentManager(GdprManager gdprManager) : IConsentResultListener, IConsentLoadListener
{
    private Action<bool>? consentFinishedAction;

    /// <param name="onConsentFinished">With false when the popup could not be shown.</param>
    public void RequestConsentIfRequired(Action<bool>? onConsentFinished)
    {
        consentFinishedAction = onConsentFinished;
        VorrelEngine.RequestConsentIfRequired(this);
    }

    void IConsentResultListener.OnConsentFinished(bool consentGiven)
    {
        // The choice is passed on before the caller continues. Finish gets true even for a
        // refusal, because it reports the popup's success and not the consent.
        gdprManager.SetTargetedAdsConsent(consentGiven);
        Finish(true);
    }

    void IConsentResultListener.OnFailure(int errorCode, string error)
    {
        Log.Error($"Failed to show Iab consent with error code {errorCode} and error {error}");
        Finish(false);
    }

    void IConsentLoadListener.OnConsentLoaded() { }

    void IConsentLoadListener.OnFailure(int errorCode, string error) => Log.Error($"Failed to load Iab consent with error code {errorCode} and error {error}");

    private void Finish(bool success)
    {
        // The field is emptied before the call, so a callback that starts a new request does not
        // lose its own callback, and a repeated answer invokes nothing.
        var finished = consentFinishedAction;
        consentFinishedAction = null;
        finished?.Invoke(success);
    }
}
