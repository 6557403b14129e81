using Engine;

namespace Foundation.Ui;

public static class AnimationRuleHelpers
{
    /// <summary>The names as an <see cref="Animator"/> knows its parameters, in the same order.</summary>
    public static int[] ConvertTriggersToIDs(string[] triggers) => Array.ConvertAll(triggers, Animator.Hash);
}
