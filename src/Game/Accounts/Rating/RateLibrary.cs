/*
 * Registers managed delegates under the names of the native functions, where
 * CApiRateImplementation finds them; Register must therefore run before a RateManager is created.
 * Start counts a session and turns the settings into two closures: isDue tests whether the player
 * may be asked, and ask runs the popup from appearing to answer. Show checks the first and starts
 * the second without waiting for it. The counts and the time of the last question lie in
 * StoredSettings, the switches only in memory.
 */
using System.Globalization;
using Engine;
using Foundation.Ui;

namespace Game.Accounts;

/// <summary>The desktop's stand-in for the rate prompt of the native services library: it knows when the player may be asked, and asks him.</summary>
public sealed class RateLibrary
{
    private const string Sessions = "rate_library_sessions", Experiences = "rate_library_experiences", LastAsked = "rate_library_last_asked";

    private Func<bool>? isDue;
    private Func<Task>? ask;
    private bool isDisabled;
    private bool isAsking;
    private bool isLogging;

    /// <summary>
    /// The version is part of the key, so a new version of the program starts at 0 questions.
    /// </summary>
    private static string AskedInVersion => "rate_library_asked_" + Engine.App.Version;

    public static void Register()
    {
        // All the lambdas below capture this one instance and so share its state.
        var library = new RateLibrary();
        NativeLibraries.Register("vyprime", "vy_connection_load_helper", () => { });
        // The cast gives the method the delegate type under which CApiRateImplementation asks for
        // it.
        Add("vy_rate_startWithDelegate", (StartRatePrompt)library.Start);
        Add("vy_rate_canShowRatePopup", () => library.CanShow() ? 1 : 0);
        Add("vy_rate_showRatePopup", () => library.Show("") ? 1 : 0);
        Add("vy_rate_showRatePopupWithId", (string identifier) => library.Show(identifier) ? 1 : 0);
        // The braces make this an Action. As a bare expression, the assignment would return its
        // value and the lambda would become a Func<bool>, which is not what the caller looks up.
        Add("vy_rate_disable", () => { library.isDisabled = true; });
        Add("vy_rate_enable", () => { library.isDisabled = false; });
        Add("vy_rate_experienceCompleted", () => Count(Experiences));
        // A session is a run of the game, wherever its window is.
        Add("vy_rate_requestIgnoreAppOnBackgroundOnce", () => 0);
        Add("vy_rate_setLogsEnabled", (uint enabled) => { library.isLogging = enabled != 0; });
    }

    private static void Add(string function, Delegate implementation) => NativeLibraries.Register("vyservices", function, implementation);

    private static void Count(string key) => StoredSettings.SetInt(key, StoredSettings.GetInt(key, 0) + 1);

    private void Start(
        uint questionLimitPerVersion, double minimumActiveTimePerSession, uint minimumNumberOfSessionsStarted, double minimumDaysBetweenRatePopups,
        uint minimumPositiveExperiences, string titleText, string messageText, string cancelText, string rateText,
        Action ratePopupWillAppearBehaviour, Action ratePopupDidAppearBehaviour, Action ratePopupWillDisappearBehaviour, Action ratePopupDidDisappearBehaviour,
        Action<Action, Action>? showRatePopupBehaviour, uint shouldUseIOSNativePopup)
    {
        Count(Sessions);
        var question = GenericPopupData.CreateQuestion("@" + titleText, "@" + messageText, "@" + rateText, "@" + cancelText, "pictures/icons#i-star");
        // Evaluated anew at each call. With a limit of 1, 100 seconds and 2 sessions, the first
        // run never asks, as its session count is 1. The second may ask from 100 seconds on, and
        // after that 1 < 1 fails until the version changes.
        isDue = () => StoredSettings.GetInt(AskedInVersion, 0) < questionLimitPerVersion && Time.RealNow >= minimumActiveTimePerSession
            && StoredSettings.GetInt(Sessions, 0) >= minimumNumberOfSessionsStarted && StoredSettings.GetInt(Experiences, 0) >= minimumPositiveExperiences
            && DaysSinceLast() >= minimumDaysBetweenRatePopups;
        ask = async () =>
        {
            ratePopupWillAppearBehaviour();
            var answer = new TaskCompletionSource<bool>();
            // TrySetResult lets the first answer count and ignores a second, where SetResult would
            // throw.
            var callbacks = new GenericPopupCallbacks(() => answer.TrySetResult(true), () => answer.TrySetResult(false));
            GenericPopup? popup = null;
            // With the game's own popup, the variable stays null and the wait below ends only when
            // one of the two callbacks is called.
            if (showRatePopupBehaviour is not null) showRatePopupBehaviour(callbacks.ConfirmCallback!, callbacks.CancelCallback!);
            else popup = await GameUIManager.Instance.EnterAsyncWithParameters<GenericPopup>(entered => entered.SetupAsync(question, callbacks));
            ratePopupDidAppearBehaviour();
            // The back key closes it without an answer.
            await Wait.Until(() => answer.Task.IsCompleted || (showRatePopupBehaviour is null && !popup.Exists()));
            ratePopupWillDisappearBehaviour();
            if (popup.Exists()) await GameUIManager.Instance.ExitAsync(popup);
            ratePopupDidDisappearBehaviour();
            // IsCompleted is tested first because Result would block on a popup that was closed
            // without an answer.
            if (answer.Task is { IsCompleted: true, Result: true }) CompanyInfoManager.Instance.DisplayFeedbackPage(CompanyInfoManager.GameID, "rating");
        };
    }

    /// <summary>
    /// A time 129600 seconds ago gives 1.5. With no stored time, or one that cannot be read, the
    /// result is infinite and passes any minimum.
    /// </summary>
    private static double DaysSinceLast() =>
        long.TryParse(StoredSettings.GetText(LastAsked, null), NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds)
            ? (Time.UtcNow - DateTime.UnixEpoch.AddSeconds(seconds)).TotalDays
            : double.PositiveInfinity;

    private bool CanShow() => !isDisabled && !isAsking && isDue?.Invoke() == true;

    private bool Show(string identifier)
    {
        // Kept in a variable because AskAsync changes the answer: it sets isAsking before its
        // first await, so a second call is refused while the popup is open.
        var canShow = CanShow();
        if (isLogging) Log.Info($"Rate prompt {identifier}: {(canShow ? "shown" : "not yet, or no longer")}");
        if (canShow) AskAsync().Forget();
        return canShow;
    }

    private async Task AskAsync()
    {
        isAsking = true;
        // Counted before the popup opens, so a question that is dismissed or fails is used up too.
        Count(AskedInVersion);
        StoredSettings.SetText(LastAsked, new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture));
        try
        {
            await ask!();
        }
        finally
        {
            // Also reached when the popup throws; otherwise no further question could be asked in
            // this run.
            isAsking = false;
        }
    }
}
