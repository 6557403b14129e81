/*
 * Runs enumerators as routines spread over frames. Starting one advances it at once to its first
 * wait; after that, two passes take turns: Run for ordinary waits and RunEndOfFrame for those that
 * yielded WaitForEndOfFrame. Each handle holds a stack of nested enumerators and what it currently
 * waits for. Stopping only clears a flag, and the next pass drops the routine.
 */
using System.Collections;

namespace Engine;

/// <summary>What a routine may yield, beside null (next frame) and another enumerator (runs it to its end).</summary>
public abstract class RoutineWait
{
    /// <summary>Asked once a frame.</summary>
    public abstract bool KeepWaiting { get; }
}

public sealed class WaitForSeconds(float seconds) : RoutineWait
{
    /// <summary>
    /// Fixed when the object is created, not when it is yielded: 0.5 seconds created at 2.0 end at
    /// 2.5. The tiny tolerance in the comparison keeps a rounding error from costing another frame.
    /// </summary>
    private readonly double end = Time.Now + seconds;
    public override bool KeepWaiting => Time.Now < end - 1e-9;
}

public sealed class WaitForRealSeconds(float seconds) : RoutineWait
{
    private readonly double end = Time.RealNow + seconds;
    public override bool KeepWaiting => Time.RealNow < end - 1e-9;
}

public sealed class WaitUntil(Func<bool> condition) : RoutineWait
{
    public override bool KeepWaiting => !condition();
}

public sealed class WaitForEndOfFrame : RoutineWait
{
    public override bool KeepWaiting => false;
}

/// <summary>Stops its routine; stopping one that has ended is harmless.</summary>
public sealed class RoutineHandle
{
    /// <summary>
    /// The innermost enumerator lies on top; those below resume when it has ended.
    /// </summary>
    internal readonly Stack<IEnumerator> Steps = new();
    internal readonly Component Host;
    internal RoutineWait? Waiting;
    internal long Frame;

    internal RoutineHandle(Component host, IEnumerator steps)
    {
        Host = host;
        Steps.Push(steps);
    }

    public bool IsRunning { get; internal set; } = true;

    public void Stop() => IsRunning = false;
}

internal sealed class RoutineRunner
{
    private List<RoutineHandle> routines = [];
    private List<RoutineHandle> running = [];

    public RoutineHandle Start(Component host, IEnumerator steps)
    {
        var routine = new RoutineHandle(host, steps);
        Advance(routine);
        if (routine.IsRunning) routines.Add(routine);
        return routine;
    }

    public void StopAll(Component host)
    {
        // During a pass a routine may still stand in the list being worked through, so both are
        // searched.
        foreach (var routine in routines) if (routine.Host == host) routine.Stop();
        foreach (var routine in running) if (routine.Host == host) routine.Stop();
    }

    /// <summary>
    /// The frame check keeps a routine that has already advanced in this frame, for instance by
    /// being started, from taking a second step in it.
    /// </summary>
    public void Run() => Run(static r => r.Waiting is not WaitForEndOfFrame && r.Frame < Time.Frame);

    public void RunEndOfFrame() => Run(static r => r.Waiting is WaitForEndOfFrame);

    private void Run(Func<RoutineHandle, bool> turn)
    {
        if (routines.Count == 0) return;
        (routines, running) = (running, routines);
        // Routines started by a step land in the other list, so they don't disturb this loop.
        foreach (var routine in running)
        {
            // An inactive host ends its routines for good; activating it again doesn't resume
            // them.
            if (!routine.Host.Owner.ActiveInHierarchy || routine.Host.IsDestroyed) routine.Stop();
            if (routine.IsRunning && turn(routine)) Advance(routine);
            if (routine.IsRunning) routines.Add(routine);
        }
        running.Clear();
    }

    private static void Advance(RoutineHandle routine)
    {
        try
        {
            if (routine.Waiting is { KeepWaiting: true }) return;
            routine.Waiting = null;
            routine.Frame = Time.Frame;
            while (routine.IsRunning)
            {
                var steps = routine.Steps.Peek();
                if (!steps.MoveNext())
                {
                    routine.Steps.Pop();
                    // The outer enumerator goes on in the same frame, so a nested one costs no
                    // extra frame when it ends.
                    if (routine.Steps.Count > 0) continue;
                    routine.Stop();
                    return;
                }
                if (steps.Current is IEnumerator inner)
                {
                    routine.Steps.Push(inner);
                    continue;
                }
                // Anything that is no RoutineWait, null included, becomes null here and means the
                // next frame.
                routine.Waiting = steps.Current as RoutineWait;
                return;
            }
        }
        catch (Exception e)
        {
            routine.Stop();
            Log.Exception(e, $"routine of {routine.Host.GetType().Name} on \"{routine.Host.Owner.Path}\"");
        }
    }
}
