using Engine;
using Game.Ui;

namespace Game.App;

/// <summary>Covers the screen while a state waits. It leaves when its exit animation has ended.</summary>
public sealed class LoadingWindow : UIFoundationComponent
{
    /// <summary>While a window leaves, no other can open: an animation that hangs must not hold up the game.</summary>
    private const double LongestExitInSeconds = 2;

    [Serialized] private AnimationSequencer exitAnimation = null!;

    /// <summary>Each state that waits asks for it; the one that is open already stays.</summary>
    public static Task ShowAsync() =>
        GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)) ? Task.CompletedTask : GameUIManager.Instance.EnterAsync<LoadingWindow>();

    public override async Task OnUIExit(bool fromTopOfStack)
    {
        var exitAnimationEnded = false;
        exitAnimation.Play(() => exitAnimationEnded = true);
        var latest = Time.Now + LongestExitInSeconds;
        await Wait.Until(() => exitAnimationEnded || Time.Now >= latest);
        await base.OnUIExit(fromTopOfStack);
    }
}
