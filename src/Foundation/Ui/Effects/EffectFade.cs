using System.Collections;
using Engine;

namespace Foundation.Ui;

/// <summary>Takes an effect in or out, always the full way.</summary>
internal static class EffectFade
{
    /// <param name="target">0 or 1, as a part of the full effect.</param>
    /// <param name="seconds">0: one frame at the start, the target in the next.</param>
    /// <param name="onGone">Called when the effect has faded to nothing.</param>
    public static IEnumerator Steps(float target, float seconds, Action<float> set, Action onGone)
    {
        var from = 1 - target;
        for (var passed = 0f; passed <= seconds; passed += Math.Max(Time.Delta, float.Epsilon))
        {
            set(from + (seconds > 0 ? passed / seconds : 0) * (target - from));
            yield return null;
        }
        set(target);
        if (target == 0) onGone();
    }
}
