/*
 * Plays parts from one list sorted by start time. Each Show moves every due tween to its own age
 * and runs the callbacks newly reached; called counts the parts reached, so no callback runs
 * twice. Parts may be added while it plays, and its end kills tweens still open.
 */
namespace Engine;

/// <summary>Tweens and callbacks at their places on one timeline.</summary>
public sealed class Sequence() : Tween(0, null, null)
{
    private readonly List<(float At, Tween? Tween, Action? Callback)> parts = [];
    private int called;
    private float length;
    private double last;

    /// <summary>Since its start.</summary>
    internal double Seconds => last;

    /// <summary>Seconds from the start at which the tween begins, its own delay not counted.</summary>
    public Sequence Insert(float at, Tween tween)
    {
        // TweenSystem now passes it over and MoveTo sets its age, so its own Speed and IsPaused
        // have no effect.
        tween.IsInSequence = true;
        return Add(at, tween, null);
    }

    public Sequence InsertCallback(float at, Action callback) => Add(at, null, callback);

    /// <summary>Keeps the sequence going at least that long.</summary>
    public Sequence ExtendTo(float seconds)
    {
        length = Math.Max(length, seconds);
        return this;
    }

    private protected override bool Show(double seconds)
    {
        last = seconds;
        var running = false;
        for (var i = 0; i < parts.Count && parts[i].At <= seconds; i++)
        {
            var (at, tween, callback) = parts[i];
            if (i >= called)
            {
                // Counted before the call, so parts that the callback inserts land behind it.
                called = i + 1;
                callback?.Invoke();
            }
            // A callback may have ended the whole.
            if (!IsActive) return false;
            tween?.MoveTo(seconds - at);
            running |= tween is { IsActive: true };
        }
        // length covers start times and ExtendTo, not durations; running holds the end back for
        // longer tweens.
        return !running && called == parts.Count && seconds >= length;
    }

    private protected override void JumpToEnd()
    {
        for (var i = 0; i < parts.Count; i++)
        {
            parts[i].Tween?.Kill(complete: true);
            if (i < called) continue;
            called = i + 1;
            parts[i].Callback?.Invoke();
        }
    }

    private protected override void OnEnded()
    {
        foreach (var (_, tween, _) in parts) tween?.Kill();
    }

    private Sequence Add(float at, Tween? tween, Action? callback)
    {
        // A past time becomes the present: at 3 seconds, a part for 1 goes in at 3, behind others
        // of that time.
        at = Math.Max(at, (float)last);
        var place = parts.FindIndex(called, part => part.At > at);
        parts.Insert(place < 0 ? parts.Count : place, (at, tween, callback));
        length = Math.Max(length, at);
        return this;
    }
}
