using Engine;
using Foundation.Config;
using Foundation.Ui;
using Game.Match.Modes;

namespace Game.Match.Phases;

/// <summary>The score after a round. The window manager does not know it, and no match opens it.</summary>
public sealed class RoundFinishWindow : UIFoundationComponent
{
    private static readonly int EnterExitAnimationHash = Animator.Hash("EnterExitAnimation");

    [Serialized] private Label scoreText = null!;
    [Serialized] private Animator animator = null!;

    public override Task OnUIEnter()
    {
        animator.SetTrigger(EnterExitAnimationHash);
        scoreText.Text = LocalizationService.Format("score", ScoreManager.Instance?.LocalScore, ScoreManager.Instance?.OpponentScore);
        return base.OnUIEnter();
    }
}
