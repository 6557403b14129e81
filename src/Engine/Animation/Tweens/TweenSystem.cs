/*
 * Steps the standalone tweens each frame; those in a sequence are dropped from the list here,
 * since the sequence holds and moves them.
 */
namespace Engine;

/// <summary>Moves all tweens once a frame.</summary>
internal sealed class TweenSystem : IFrameSystem
{
    private readonly List<Tween> tweens = [];

    public void Add(Tween tween) => tweens.Add(tween);

    public void KillAll(object target, bool complete)
    {
        // By index, because callbacks of a killed tween may add new ones.
        for (var i = 0; i < tweens.Count; i++)
            if (tweens[i].Target == target && !tweens[i].IsInSequence) tweens[i].Kill(complete);
    }

    public void Run()
    {
        // Tweens added during the loop wait for the next frame.
        var count = tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = tweens[i];
            if (!tween.IsActive || tween.IsInSequence) continue;
            Advance(tween, tween.IgnoresTimeScale ? Time.UnscaledDelta : Time.Delta);
        }
        tweens.RemoveAll(static tween => !tween.IsActive || tween.IsInSequence);
    }

    private static void Advance(Tween tween, float seconds)
    {
        try
        {
            if (tween.Target is EngineObject { IsDestroyed: true }) tween.Kill();
            else tween.Advance(seconds);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"tween of {tween.Target ?? "nobody"}");
            // Ends just the failing tween, raising OnKill without OnComplete; the others go on.
            tween.Kill();
        }
    }
}
