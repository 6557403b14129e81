using Engine;
using Foundation.Ui;

namespace Game.App;

/// <summary>Covers the screen while a state waits. It leaves when its exit animation says that it has ended.</summary>
public sealed class LoadingWindow : UIFoundationComponent
{
    /// <summary>While a window leaves, no other can open: an animation that hangs must not hold up the game.</summary>
    private const double LongestExitInSeconds = 2;

    [Serialized] private AnimationSequencer exitAnimation = null!;
    [Serialized] private AnimationCallback exitAnimationCallback = null!;
    [Serialized] private AnimationSequencer words = null!;

    private bool exitAnimationEnded;

    /// <summary>The splash, as long as it hides everything: nobody would see the window come in.</summary>
    private static SplashLoadingWindow? Cover => GameLoop.Current.Scenes.FindFirst<SplashLoadingWindow>() is { IsLeaving: false } splash ? splash : null;

    /// <summary>Each state that waits asks for it; the one that is open already stays. Until it has come, a press would lead elsewhere.</summary>
    public static async Task ShowAsync()
    {
        if (GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow))) return;
        var pointer = EventSystem.Current!;
        pointer.Enabled = false;
        try
        {
            await GameUIManager.Instance.EnterAsync<LoadingWindow>();
        }
        finally
        {
            pointer.Enabled = true;
        }
    }

    protected override Task PrepareToShowAsync() => Cover is null ? base.PrepareToShowAsync() : Task.CompletedTask;

    public override Task OnUIEnter()
    {
        exitAnimationCallback.Callback += OnExitAnimationEnded;
        if (Cover is not { } splash) return base.OnUIEnter();
        StayHiddenBelowAsync(splash).Forget();
        return Task.CompletedTask;
    }

    public override async Task OnUIExit(bool fromTopOfStack)
    {
        // Whatever has not come yet stays away.
        words.Kill();
        exitAnimation.Play();
        var latest = Time.Now + LongestExitInSeconds;
        await Wait.Until(() => exitAnimationEnded || Time.Now >= latest);
        exitAnimationCallback.Callback -= OnExitAnimationEnded;
        await base.OnUIExit(fromTopOfStack);
    }

    /// <summary>PERF: drawing what the splash covers would hold up the start.</summary>
    private async Task StayHiddenBelowAsync(SplashLoadingWindow splash)
    {
        Canvas.Enabled = false;
        CanvasGroup.Alpha = 1;
        await Wait.Until(() => !splash.Exists() || splash.IsLeaving || !this.Exists());
        if (this.Exists()) Canvas.Enabled = true;
    }

    private void OnExitAnimationEnded(string name) => exitAnimationEnded = true;
}
