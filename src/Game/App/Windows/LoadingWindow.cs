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

    private bool exitAnimationEnded;

    /// <summary>By the splash: nobody would see it come in.</summary>
    private static bool IsCovered => GameLoop.Current.Scenes.FindFirst<SplashLoadingWindow>() is { IsLeaving: false };

    /// <summary>Each state that waits asks for it; the one that is open already stays.</summary>
    public static Task ShowAsync() =>
        GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)) ? Task.CompletedTask : GameUIManager.Instance.EnterAsync<LoadingWindow>();

    protected override Task PrepareToShowAsync() => IsCovered ? Task.CompletedTask : base.PrepareToShowAsync();

    public override Task OnUIEnter()
    {
        exitAnimationCallback.Callback += OnExitAnimationEnded;
        if (!IsCovered) return base.OnUIEnter();
        StayHiddenAsync().Forget();
        return Task.CompletedTask;
    }

    public override async Task OnUIExit(bool fromTopOfStack)
    {
        exitAnimation.Play();
        var latest = Time.Now + LongestExitInSeconds;
        await Wait.Until(() => exitAnimationEnded || Time.Now >= latest);
        exitAnimationCallback.Callback -= OnExitAnimationEnded;
        await base.OnUIExit(fromTopOfStack);
    }

    /// <summary>PERF: drawing what the splash covers would hold up the start.</summary>
    private async Task StayHiddenAsync()
    {
        Canvas.Enabled = false;
        CanvasGroup.Alpha = 1;
        await Wait.Until(() => !IsCovered || !this.Exists());
        if (this.Exists()) Canvas.Enabled = true;
    }

    private void OnExitAnimationEnded(string name) => exitAnimationEnded = true;
}
