namespace Game.Accounts;

/// <summary>The game's side of the question about targeted ads.</summary>
public interface IUserPrivacyImplementation
{
    void OnEnterGDPRState();
    bool ShouldAskGDPRConsent();
    void ShowGDPRPopup(Action acceptCallback, Action rejectCallback);
    void OnSetGDPRConsent(bool consent);
    void OnGDPRFlowCompleted();
    void OnExitGDPRState();
}

/// <summary>This game shows no ads, so it asks nothing.</summary>
public sealed class UserPrivacyImplementation : IUserPrivacyImplementation
{
    public void OnEnterGDPRState() { }
    public bool ShouldAskGDPRConsent() => false;
    public void ShowGDPRPopup(Action acceptCallback, Action rejectCallback) { }
    public void OnSetGDPRConsent(bool consent) { }
    public void OnGDPRFlowCompleted() { }
    public void OnExitGDPRState() { }
}
