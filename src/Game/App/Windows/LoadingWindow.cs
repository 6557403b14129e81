using Engine;
using Game.Ui;

namespace Game.App;

/// <summary>Covers the screen while a state waits. It leaves when its exit animation has ended.</summary>
public sealed class LoadingWindow : UIFoundationComponent
{
    /// <summary>While a window leaves, no other can open: an animation that hangs must not hold up the game.</summary>
    private const double LongestExitInSeconds = 2;

    [Serialized] private AnimationSequencer exitAnimation = null!;

    public override async Task OnUIExit(bool fromTopOfStack)
    {
        var exitAnimationEnded = false;
        exitAnimation.Play(() => exitAnimationEnded = true);
        var latest = Time.Now + LongestExitInSeconds;
        await Wait.Until(() => exitAnimationEnded || Time.Now >= latest);
        await base.OnUIExit(fromTopOfStack);
    }
}
