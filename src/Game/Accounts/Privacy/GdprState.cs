/*
 * Decides on entry whether to ask about targeted ads and with which popup, and reports the flow as
 * completed when nothing is to be asked or the popup's callback has come.
 */
using Foundation.Core;

namespace Game.Accounts;

/// <summary>Asks for the consent to targeted ads where it is due. The flow goes on when the player has answered.</summary>
public sealed class GdprState(ZoStatesManager statesManager, IUserPrivacyImplementation userPrivacyImplementation, GdprManager gdprManager) : ZoState(statesManager)
{
    /// <summary>
    /// The returned task is already complete while a popup may still be open; the callbacks carry
    /// the flow on, not this task.
    /// </summary>
    public override Task OnStateEnter()
    {
        userPrivacyImplementation.OnEnterGDPRState();
        if (!userPrivacyImplementation.ShouldAskGDPRConsent()) TransitionToNextState();
        else if (gdprManager.Consent.IsPopupConsentTypeIabCertified()) gdprManager.IabConsentManager.RequestConsentIfRequired(OnIabPopupClosed);
        else AskWithOwnPopup();
        return Task.CompletedTask;
    }

    public override Task OnStateExit()
    {
        userPrivacyImplementation.OnExitGDPRState();
        return Task.CompletedTask;
    }

    public void TransitionToNextState() => userPrivacyImplementation.OnGDPRFlowCompleted();

    /// <summary>
    /// False means that the certified popup could not be shown, not that the player refused, so the
    /// game's own popup takes its place.
    /// </summary>
    private void OnIabPopupClosed(bool success)
    {
        if (success) TransitionToNextState();
        else AskWithOwnPopup();
    }

    private void AskWithOwnPopup()
    {
        if (gdprManager.Consent.ShouldAskQuorvixConsent()) gdprManager.ShowQuorvixConsentPopup(_ => TransitionToNextState());
        else TransitionToNextState();
    }
}
