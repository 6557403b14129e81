/*
 * Moves a pool's volume to 1 or 0 frame by frame, with ongoingFades keeping the routine of each
 * pool so that a new fade or StopFade can end it.
 */
using System.Collections;
using Foundation.Core;

namespace Foundation.Ui.Audio;

public sealed partial class AudioManager
{
    private readonly Dictionary<AudioSourcePoolType, Routine?> ongoingFades = [];

    /// <summary>Replaces a running fade of the same pool, whose <paramref name="onComplete"/> is then never called.</summary>
    public void Fade(AudioSourcePoolType poolType, float duration, bool fadeIn, Action? onComplete = null)
    {
        StopFade(poolType);
        ongoingFades[poolType] = RoutineSurrogate.StartRoutine(Steps());

        IEnumerator Steps()
        {
            var pool = audioSourcePools[poolType];
            // Starts from the present volume, so a fade that replaces another does not jump.
            var (from, to) = (pool.Volume, fadeIn ? 1f : 0f);
            // With a duration of 0, t goes from 0 straight to 1 after one yield.
            for (var t = 0f; t < 1; t = duration > 0 ? t + Engine.Time.Delta / duration : 1)
            {
                pool.Volume = from + t * (to - from);
                yield return null;
            }
            pool.Volume = to;
            // Must come before onComplete, which may start a new fade of this pool and would lose
            // its entry.
            ongoingFades.Remove(poolType);
            onComplete?.Invoke();
        }
    }

    public void StopFade(AudioSourcePoolType poolType)
    {
        if (!ongoingFades.Remove(poolType, out var fade)) return;
        RoutineSurrogate.StopAndClear(ref fade);
    }
}
