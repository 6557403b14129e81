/*
 * Brings a layout on the screen through its own Animator and hides it again. ShowDisplay keeps the
 * Animator and fires the entrance. RemoveDisplay either drops it at once and closes the component,
 * or starts a routine that waits until ExitStateMachine reports the end. HasExitAnimationEnded is
 * false only while such a routine waits.
 */
using System.Collections;
using Engine;

namespace Foundation.Promotions;

/// <summary>Lets the layouts of a rotating place come and go by their own animators.</summary>
public class DefaultAutoRotatingDisplaysManager : Component, IPromotionComponentManager
{
    private static readonly int EntranceTrigger = Animator.Hash("EntranceTrigger"), ExitTrigger = Animator.Hash("ExitTrigger");

    [Serialized] private RectTransform displayPlaceholderTransform = null!;

    private Animator? displayHolderAnimator;

    /// <summary>
    /// Starts as true, since RemoveDisplay ignores an unforced call while it is false.
    /// </summary>
    public bool HasExitAnimationEnded { get; private set; } = true;

    /// <summary>It may ask for its first display before this component has begun.</summary>
    private AutoRotatingDisplaysComponent Component => field ??= GetComponent<AutoRotatingDisplaysComponent>()!;

    public virtual bool ShowDisplay(SceneObject displayHolder)
    {
        if (!PromoManager.LayoutDelegate.CanShowPromotionDisplayForComponent(Component)) return false;
        displayHolderAnimator = displayHolder.GetComponent<Animator>() ?? throw new InvalidOperationException($"\"{displayHolder.Name}\": Animator is necessary.");
        displayHolder.SetParent(displayPlaceholderTransform.Owner, keepWorldPlacement: false);
        displayHolder.SetActive(true);
        ((RectTransform)displayHolder.Transform).Stretch();
        displayHolderAnimator.SetTrigger(EntranceTrigger);
        return true;
    }

    public virtual void RemoveDisplay(bool forceExit)
    {
        if (!displayHolderAnimator.Exists()) return;
        if (forceExit)
        {
            // Forgotten before the component closes, so that a call back into RemoveDisplay finds
            // nothing to do.
            Forget(displayHolderAnimator);
            HasExitAnimationEnded = true;
            Component.CloseDisplay();
        }
        else if (HasExitAnimationEnded)
        {
            StartRoutine(ExitDisplayAnimation(displayHolderAnimator));
        }
    }

    /// <summary>For a button of the layout that closes it.</summary>
    public virtual void OnExitButtonPress()
    {
        Component.OnBackButtonPress();
        RemoveDisplay(false);
    }

    private IEnumerator ExitDisplayAnimation(Animator animator)
    {
        HasExitAnimationEnded = false;
        animator.SetTrigger(ExitTrigger);
        // A destroyed layout can no longer report its end, so its destruction ends the wait, too.
        yield return new WaitUntil(() => animator.IsDestroyed || animator.GetBool(ExitStateMachine.ExitEnded));
        Forget(animator);
        HasExitAnimationEnded = true;
    }

    private void Forget(Animator animator)
    {
        displayHolderAnimator = null;
        // The layout is only hidden, not destroyed; after the wait it may already be gone.
        if (animator.Exists()) animator.Owner.SetActive(false);
    }
}
