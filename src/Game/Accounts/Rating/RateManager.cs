/*
 * Links the game's own rules for the rate prompt with the implementation that shows it. OnCreated
 * adds that implementation and starts it with this object as its delegate. ShowPopupOnConditions
 * passes the two tests of the derived class and goes on to TriggerRatePopup; the implementation
 * then reports back through the popup methods, which keep IsShowingPopup and the stored count up
 * to date and call the derived class's hooks.
 */
using Engine;

namespace Game.Accounts;

/// <summary>What the rate prompt asks and tells.</summary>
public interface IRateManagerDelegate
{
    RateSettings GetSettings();
    void PopupWillAppearBehaviour();
    void PopupDidAppearBehaviour();
    void PopupWillDisappearBehaviour();
    void PopupDidDisappearBehaviour();

    /// <summary>Only when the settings ask for a popup of the game's own.</summary>
    void ShowRatePopupBehaviour(Action rateBehaviour, Action cancelBehaviour);
}

/// <summary>Asks the player to rate the game. Whether it is the moment for it, the native library decides.</summary>
public abstract class RateManager : Component, IRateManagerDelegate
{
    private const string keyNumShownInVersion = "rate_num_shown_version_";

    private RateImplementation implementation = null!;
    private int numPopupsShownInCurrentVersion;

    protected static RateManager? instance { get; private set; }

    public bool IsShowingPopup { get; private set; }

    /// <summary>
    /// The count belongs to whatever GetVersionString returns: a new string starts again at 0, a
    /// constant one goes on counting.
    /// </summary>
    private string ShownKey => keyNumShownInVersion + GetVersionString();

    protected override void OnCreated()
    {
        instance = this;
        Owner.KeepAcrossScenes();
        implementation = Owner.AddComponent<CApiRateImplementation>();
        // Read before the start, so that the first popup adds to the stored number: 2 becomes 3,
        // not 1.
        numPopupsShownInCurrentVersion = StoredSettings.GetInt(ShownKey, 0);
        // Calls GetSettings, so a derived class must have its settings ready by now.
        implementation.StartWithDelegate(this);
    }

    protected override void OnDestroyed()
    {
        // If a newer manager has taken the place meanwhile, the end of the older one must not
        // clear it.
        if (instance == this) instance = null;
    }

    public abstract RateSettings GetSettings();
    protected abstract void CustomRatePopupBehaviour(Action rateBehaviour, Action cancelBehaviour);
    protected abstract bool RateIsEnabled();
    protected abstract bool ConditionsAreMet();
    protected abstract string GetVersionString();
    protected abstract void OnPopupShown();
    protected abstract void OnPopupDismissed();

    /// <summary>
    /// Goes through the other overload, so overriding that one covers both.
    /// </summary>
    public virtual void ShowPopupOnConditions() => ShowPopupOnConditions(null);

    public virtual void ShowPopupOnConditions(string? identifier)
    {
        if (RateIsEnabled() && ConditionsAreMet()) TriggerRatePopup(identifier);
    }

    /// <param name="identifier">Names the occasion.</param>
    public void TriggerRatePopup(string? identifier)
    {
        // Asked before showing, since an implementation that is already asking would say no. It
        // also sets the flag at once, while the popup's own events arrive only with a later run of
        // the queue.
        IsShowingPopup = implementation.CanShowRatePopup();
        if (string.IsNullOrEmpty(identifier)) implementation.ShowRatePopup();
        else implementation.ShowRatePopupWithId(identifier);
    }

    public void Disable() => implementation.Disable();
    public void Enable() => implementation.Enable();
    public void ExperienceCompleted() => implementation.ExperienceCompleted();
    public bool RequestIgnoreAppOnBackgroundOnce() => implementation.RequestIgnoreAppOnBackgroundOnce();
    public void SetNativeLogsEnabled(bool enabled) => implementation.SetLogsEnabled(enabled);

    public virtual void PopupWillAppearBehaviour() => IsShowingPopup = true;

    public virtual void PopupDidAppearBehaviour()
    {
        IsShowingPopup = true;
        // The increment comes first, so the stored number includes this popup.
        StoredSettings.SetInt(ShownKey, ++numPopupsShownInCurrentVersion);
        OnPopupShown();
    }

    public virtual void PopupWillDisappearBehaviour() { }

    public virtual void PopupDidDisappearBehaviour()
    {
        IsShowingPopup = false;
        OnPopupDismissed();
    }

    public virtual void ShowRatePopupBehaviour(Action rateBehaviour, Action cancelBehaviour) => CustomRatePopupBehaviour(rateBehaviour, cancelBehaviour);
}
