using Engine;
using Game.Progression;

namespace Game.Footballers;

/// <summary>A card that waits for its footballer: grey and locked until he joins.</summary>
public sealed class LockableFootballerCardView : BaseFootballerCardView, ICardAnimationController
{
    private static readonly int Locked = Animator.Hash("Locked"), Unlocked = Animator.Hash("Unlocked"), Unlocking = Animator.Hash("triggerUnlock");

    private Animator animator = null!;

    public void SetLockIcon(bool isLocked)
    {
        animator.SetTrigger(isLocked ? Locked : Unlocked);
        SetDarkOverlayActive(isLocked);
    }

    /// <summary>The lock bursts, and the colours are back.</summary>
    public void TriggerUnlockAnimation() => animator.SetTrigger(Unlocking);

    [Signal] public void EnableColorTweaker() => SetDarkOverlayActive(true);

    [Signal] public void DisableColorTweaker() => SetDarkOverlayActive(false);

    protected override void OnCreated() => animator = GetComponent<Animator>()!;
}
