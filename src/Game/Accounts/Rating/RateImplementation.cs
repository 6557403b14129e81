/*
 * Stands between RateManager and whatever shows the rate prompt. CApiRateImplementation looks up
 * each function of the native library by name and turns its numbers into booleans, while
 * FakeRateImplementation answers no to everything. StartWithDelegate has to come first, because it
 * hands over the settings and the callbacks. Events from the library go into a queue that OnFrame
 * empties, so the manager is called only from the frame loop.
 */
using Engine;

namespace Game.Accounts;

public abstract class RateImplementation : Component
{
    public abstract void StartWithDelegate(IRateManagerDelegate manager);
    public abstract bool CanShowRatePopup();
    /// <summary>
    /// Only asks; ShowRatePopup is what starts the prompt. Its result tells whether the prompt was
    /// started, not whether the player agreed to rate.
    /// </summary>
    public abstract bool ShowRatePopup();
    public abstract bool ShowRatePopupWithId(string identifier);
    public abstract void Disable();
    public abstract void Enable();
    public abstract void ExperienceCompleted();
    public abstract bool RequestIgnoreAppOnBackgroundOnce();
    public abstract void SetLogsEnabled(bool enabled);
}

/// <summary>How the native services library takes the settings of its rate prompt.</summary>
public delegate void StartRatePrompt(
    uint questionLimitPerVersion, double minimumActiveTimePerSession, uint minimumNumberOfSessionsStarted, double minimumDaysBetweenRatePopups,
    uint minimumPositiveExperiences, string titleText, string messageText, string cancelText, string rateText,
    Action ratePopupWillAppearBehaviour, Action ratePopupDidAppearBehaviour, Action ratePopupWillDisappearBehaviour, Action ratePopupDidDisappearBehaviour,
    Action<Action, Action>? showRatePopupBehaviour, uint shouldUseIOSNativePopup);

/// <summary>Leaves it to the native services library. That may call back on any thread; the manager hears of it in the next frame.</summary>
public sealed class CApiRateImplementation : RateImplementation
{
    private const string Library = "vyservices";

    /// <summary>
    /// Filled by the library's callbacks and emptied by OnFrame. A callback must go through it and
    /// not call the manager directly.
    /// </summary>
    private readonly CallbackEvents callbackEvents = new();

    public override void StartWithDelegate(IRateManagerDelegate manager)
    {
        NativeLibraries.Get<Action>("vyprime", "vy_connection_load_helper")();
        // Read once, so settings that change later do not reach the library.
        var settings = manager.GetSettings();
        // The counts must not be negative: in an unchecked cast to uint, -1 becomes 4294967295, a
        // limit without effect or a minimum never reached. A null popup behaviour makes the
        // library show its own popup; otherwise the lambda queues the request together with the
        // two answers the game's popup has to call.
        Find<StartRatePrompt>("vy_rate_startWithDelegate")(
            (uint)settings.QuestionLimitPerVersion, settings.MinimumActiveTimePerSession, (uint)settings.MinimumSessionStarts, settings.MinimumDaysInterval,
            (uint)settings.MinimumPositiveExperiences, settings.Texts.Title, settings.Texts.Message, settings.Texts.LaterButton, settings.Texts.OkButton,
            () => callbackEvents.AddEvent(manager.PopupWillAppearBehaviour), () => callbackEvents.AddEvent(manager.PopupDidAppearBehaviour),
            () => callbackEvents.AddEvent(manager.PopupWillDisappearBehaviour), () => callbackEvents.AddEvent(manager.PopupDidDisappearBehaviour),
            settings.WillUseNativePopup ? null : (rate, cancel) => callbackEvents.AddEvent(() => manager.ShowRatePopupBehaviour(rate, cancel)),
            settings.ShouldUseIOSNativePopup ? 1u : 0u);
    }

    public override bool CanShowRatePopup() => Find<Func<int>>("vy_rate_canShowRatePopup")() != 0;
    public override bool ShowRatePopup() => Find<Func<int>>("vy_rate_showRatePopup")() != 0;
    public override bool ShowRatePopupWithId(string identifier) => Find<Func<string, int>>("vy_rate_showRatePopupWithId")(identifier) != 0;
    public override void Disable() => Find<Action>("vy_rate_disable")();
    public override void Enable() => Find<Action>("vy_rate_enable")();
    public override void ExperienceCompleted() => Find<Action>("vy_rate_experienceCompleted")();
    public override bool RequestIgnoreAppOnBackgroundOnce() => Find<Func<int>>("vy_rate_requestIgnoreAppOnBackgroundOnce")() != 0;
    public override void SetLogsEnabled(bool enabled) => Find<Action<uint>>("vy_rate_setLogsEnabled")(enabled ? 1u : 0u);

    /// <summary>
    /// The queue keeps its order, so the manager hears that a popup will appear before it hears
    /// that it did.
    /// </summary>
    protected override void OnFrame() => callbackEvents.TryInvokeEvents();

    /// <summary>
    /// T has to fit the delegate registered under that name. RateLibrary registers lambdas of just
    /// these types, such as Func&lt;int&gt; for a yes or no and Action&lt;uint&gt; for the log
    /// switch, so a change on one side needs the same on the other.
    /// </summary>
    private static T Find<T>(string function) where T : Delegate => NativeLibraries.Get<T>(Library, function);
}

/// <summary>Never asks: for a program without the native library.</summary>
public sealed class FakeRateImplementation : RateImplementation
{
    /// <summary>
    /// The manager is not kept, so none of its popup methods is called from here.
    /// </summary>
    public override void StartWithDelegate(IRateManagerDelegate manager) { }
    public override bool CanShowRatePopup() => false;
    public override bool ShowRatePopup() => false;
    public override bool ShowRatePopupWithId(string identifier) => false;
    public override void Disable() { }
    public override void Enable() { }
    public override void ExperienceCompleted() { }
    public override bool RequestIgnoreAppOnBackgroundOnce() => false;
    public override void SetLogsEnabled(bool enabled) { }
}
