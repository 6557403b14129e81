namespace Game.Accounts;

/// <summary>This game's rate prompt. A scene that holds it may ask.</summary>
public sealed class GameRate : RateManager
{
    public static GameRate? Instance => instance as GameRate;

    public override RateSettings GetSettings() => new(
        WillUseNativePopup: true, new RateTexts("rate_descr", "rate_invite", "rate_later", "rate_ok"), MinimumActiveTimePerSession: 100,
        QuestionLimitPerVersion: 1, MinimumSessionStarts: 2, MinimumDaysInterval: 0, MinimumPositiveExperiences: 0, ShouldUseIOSNativePopup: false);

    protected override void CustomRatePopupBehaviour(Action rateBehaviour, Action cancelBehaviour) { }
    protected override bool RateIsEnabled() => true;
    protected override bool ConditionsAreMet() => true;

    /// <summary>The same in every version: the count goes on.</summary>
    protected override string GetVersionString() => "versionString";

    protected override void OnPopupShown() { }
    protected override void OnPopupDismissed() { }
}
