using Engine;
using Foundation.Ui;

namespace Game.Tabs;

/// <summary>A tab's window: slides in from the tab's side and pushes out the one before it.</summary>
public abstract class SlidingWindow : UIFoundationComponent
{
    /// <summary>The side from which a window slides in.</summary>
    public static readonly int EnterRight = Animator.Hash("SlideEnter_Right"), EnterLeft = Animator.Hash("SlideEnter_Left");

    [Serialized] private AnimationSequencer slideFromRight = null!;
    [Serialized] private AnimationSequencer slideFromLeft = null!;

    private AnimationSequencer? entry;

    /// <summary>Chooses the side; with any other number, such as -1, the window is simply there. The slide begins when it can be seen.</summary>
    public void EnterWithAnimation(int animationId) =>
        entry = animationId == EnterRight ? slideFromRight : animationId == EnterLeft ? slideFromLeft : null;

    public override Task OnUIEnter()
    {
        if (entry is null)
        {
            MenuScenery.Current?.Clear();
        }
        else
        {
            entry.Play();
            MenuScenery.Current?.PushOut(entry == slideFromRight ? -1 : 1);
        }
        return base.OnUIEnter();
    }

    public override async Task OnUIExit(bool fromTopOfStack)
    {
        await base.OnUIExit(fromTopOfStack);
        MenuScenery.Current?.Keep(slideFromRight.Owner);
    }
}
