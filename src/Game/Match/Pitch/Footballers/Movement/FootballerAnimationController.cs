using Engine;
using Foundation.Ui;

namespace Game.Match.Pitch;

/// <summary>Leads a footballer's animator by names; of the triggers only the last one stays set.</summary>
public sealed class FootballerAnimationController : Component
{
    [Serialized] private Animator animator = null!;

    private int latestAnimationID;

    /// <summary>Sets the trigger once for a row of calls, and the value each time.</summary>
    public void PlayBlendTree(string treeTrigger, string blendKey, float blendValue)
    {
        var trigger = AnimationRuleHelpers.ConvertTriggersToIDs([treeTrigger])[0];
        if (trigger != latestAnimationID) SetTrigger(trigger);
        animator.SetFloat(Animator.Hash(blendKey), blendValue);
    }

    /// <summary>One of them, by chance.</summary>
    public void SetTrigger(string[] triggers) => SetTrigger(Chance.Pick(AnimationRuleHelpers.ConvertTriggersToIDs(triggers)));

    public void Play(string stateName, float normalizedTime)
    {
        ResetLatest(Animator.Hash(stateName));
        animator.Play(latestAnimationID, normalizedTime);
    }

    private void SetTrigger(int trigger)
    {
        ResetLatest(trigger);
        animator.SetTrigger(trigger);
    }

    private void ResetLatest(int next)
    {
        if (latestAnimationID != 0) animator.ResetTrigger(latestAnimationID);
        latestAnimationID = next;
    }
}
