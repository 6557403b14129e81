using System.Numerics;

namespace Engine;

public enum LoopType
{
    Restart,

    /// <summary>There and back.</summary>
    Yoyo,
}

/// <summary>Leads a value from what it is to another one. It starts with the frame in which it is made, and goes with its target.</summary>
public class Tween
{
    private readonly Action? begin;
    private readonly Action<float>? apply;
    private readonly float duration;
    private Func<float, float> ease = static t => Ease.OutQuad.Apply(t);
    private double delay;
    private int loops = 1;
    private LoopType loopType;
    private bool isNew = true, hasBegun;
    private Action? onComplete, onKill;

    /// <param name="begin">Called when the delay is over.</param>
    /// <param name="apply">Gets the way gone, 0 to 1, eased.</param>
    internal Tween(float duration, Action? begin, Action<float>? apply)
    {
        (this.duration, this.begin, this.apply) = (Math.Max(0, duration), begin, apply);
        GameLoop.Current.Tweens.Add(this);
    }

    /// <summary>False once it has ended or was killed.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>True once it has gone all its way.</summary>
    public bool IsComplete { get; private set; }

    public bool IsPaused { get; set; }

    public bool IsPlaying => IsActive && !IsPaused;

    /// <summary>What the tween belongs to: it is killed with it.</summary>
    internal object? Target { get; private set; }

    /// <summary>A part of a sequence keeps that one's time.</summary>
    internal bool IsInSequence { get; set; }

    internal bool IgnoresTimeScale { get; private set; }

    internal float Speed { get; set; } = 1;

    /// <summary>A double: some go on for as long as the game is open, and after days a frame would be too short to count.</summary>
    protected double Age { get; private set; }

    public static Tween To(Func<float> get, Action<float> set, float end, float seconds) => To(get, set, end, seconds, float.Lerp);

    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 end, float seconds) => To(get, set, end, seconds, Vector2.Lerp);

    public static Tween To(Func<Vector3> get, Action<Vector3> set, Vector3 end, float seconds) => To(get, set, end, seconds, Vector3.Lerp);

    public static Tween To(Func<Color> get, Action<Color> set, Color end, float seconds) => To(get, set, end, seconds, Color.Lerp);

    /// <summary>To both sides of 0, three times and ever less: so things say no.</summary>
    public static Tween Shake(Action<float> set, float width, float seconds) =>
        To(() => 0, part => set(MathF.Sin(part * MathF.Tau * 3) * width * (1 - part)), 1, seconds).SetEase(Ease.Linear);

    /// <summary>Ends all tweens of the target.</summary>
    public static void KillAll(object target, bool complete = false) => GameLoop.Current.Tweens.KillAll(target, complete);

    public Tween SetTarget(object target) { Target = target; return this; }

    public Tween SetDelay(double seconds) { delay = seconds; return this; }

    public Tween SetEase(Ease value) => SetEase(t => value.Apply(t));

    /// <param name="curve">From the way of the time, 0 to 1, to that of the value.</param>
    public Tween SetEase(Func<float, float> curve) { ease = curve; return this; }

    /// <param name="count">Negative: for ever.</param>
    public Tween SetLoops(int count, LoopType type = LoopType.Restart) { (loops, loopType) = (count, type); return this; }

    public Tween IgnoreTimeScale() { IgnoresTimeScale = true; return this; }

    /// <summary>Not called when the tween is killed before its end.</summary>
    public Tween OnComplete(Action? callback) { onComplete += callback; return this; }

    /// <summary>Called at every end, after OnComplete.</summary>
    public Tween OnKill(Action callback) { onKill += callback; return this; }

    /// <param name="complete">Jump to the end first, with all callbacks on the way.</param>
    public void Kill(bool complete = false)
    {
        if (!IsActive) return;
        if (complete && loops > 0) JumpToEnd();
        End(completed: complete);
    }

    /// <summary>For routines.</summary>
    public RoutineWait WaitForCompletion() => new WaitUntil(() => !IsActive);

    public Task CompletionAsync()
    {
        if (!IsActive) return Task.CompletedTask;
        var ended = new TaskCompletionSource();
        onKill += () => ended.TrySetResult();
        return ended.Task;
    }

    internal void Advance(float seconds)
    {
        if (IsPaused) return;
        // The first frame shows the start.
        MoveTo(isNew ? 0 : Age + seconds * Speed);
        isNew = false;
    }

    /// <summary>Shows the state at that many seconds after the start, the delay included.</summary>
    internal void MoveTo(double age)
    {
        if (!IsActive) return;
        Age = age;
        if (age < delay) return;
        Begin();
        if (Show(age - delay)) End(completed: true);
    }

    /// <summary>True when that was the end.</summary>
    private protected virtual bool Show(double seconds)
    {
        var ended = loops >= 0 && seconds >= duration * loops;
        var cycles = duration == 0 || ended ? Math.Max(1, loops) : seconds / duration;
        var cycle = ended ? Math.Max(0, loops - 1) : (int)cycles;
        var part = ended ? 1 : cycles - cycle;
        apply?.Invoke(ease((float)(loopType == LoopType.Yoyo && cycle % 2 == 1 ? 1 - part : part)));
        return ended;
    }

    private protected virtual void JumpToEnd()
    {
        Begin();
        Show(duration * loops);
    }

    private protected virtual void OnEnded() { }

    private static Tween To<T>(Func<T> get, Action<T> set, T end, float seconds, Func<T, T, float, T> lerp)
    {
        var start = default(T)!;
        return new Tween(seconds, () => start = get(), t => set(lerp(start, end, t)));
    }

    private void Begin()
    {
        if (hasBegun) return;
        hasBegun = true;
        begin?.Invoke();
    }

    private void End(bool completed)
    {
        if (!IsActive) return;
        (IsActive, IsComplete) = (false, completed);
        OnEnded();
        // Somebody may wait for the end: a callback that fails must not keep it from him.
        if (completed) onComplete.RaiseGuarded(this);
        onKill.RaiseGuarded(this);
    }
}
