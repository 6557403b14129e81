using System.Collections;
using Engine;

namespace Foundation.Core;

/// <summary>A routine that was started without a component of its own. Another routine may yield it to wait for its end.</summary>
public sealed class Routine(IEnumerator enumerator, Component ownerBehaviour, bool usingOwnerLifetime) : RoutineWait
{
    public IEnumerator Enumerator { get; } = enumerator;
    public bool IsRunning { get; private set; }
    public bool IsPaused { get; set; }
    public bool IsStopped => !IsRunning;

    /// <summary>Ended by itself, not by a stop.</summary>
    public bool IsCompleted { get; private set; }
    public Action? OnRoutineFinishedEvent { get; set; }
    public override bool KeepWaiting => IsRunning;

    public void Start() => IsRunning = true;

    public void Stop() => IsRunning = false;

    public void Finished()
    {
        IsRunning = false;
        IsCompleted = true;
        OnRoutineFinishedEvent?.Invoke();
    }

    public bool IsValid() => !usingOwnerLifetime || (ownerBehaviour.Exists() && ownerBehaviour.Owner.Exists());
}

/// <summary>Runs routines for plain objects, on a hidden component that outlives the scenes.</summary>
public static class RoutineSurrogate
{
    private static RoutineBehaviour? cachedRoutineBehaviour;
    private static GameLoop? hostsLoop;

    private sealed class RoutineBehaviour : Component;

    /// <summary>Null once the program quits. The routine ends with its owner, if it has one.</summary>
    public static Routine? StartRoutine(IEnumerator targetEnumerator, Component? ownerBehaviour = null)
    {
        if (ApplicationEvents.IsQuitting) return null;
        var host = Host;
        var routine = new Routine(targetEnumerator, ownerBehaviour.Exists() ? ownerBehaviour : host, ownerBehaviour != host);
        host.StartRoutine(Run(routine));
        return routine;
    }

    public static void StopAndClear(ref Routine? routine)
    {
        if (ApplicationEvents.IsQuitting) return;
        routine?.Stop();
        routine = null;
    }

    private static RoutineBehaviour Host
    {
        get
        {
            if (cachedRoutineBehaviour.Exists() && hostsLoop == GameLoop.Current) return cachedRoutineBehaviour;
            hostsLoop = GameLoop.Current;
            cachedRoutineBehaviour = new SceneObject("RoutineSurrogate").AddComponent<RoutineBehaviour>();
            cachedRoutineBehaviour.Owner.KeepAcrossScenes();
            return cachedRoutineBehaviour;
        }
    }

    private static IEnumerator Run(Routine routine)
    {
        routine.Start();
        while (routine.IsRunning)
        {
            if (routine.IsPaused) yield return null;
            else if (routine.IsValid() && routine.Enumerator.MoveNext()) yield return routine.Enumerator.Current;
            else routine.Finished();
        }
    }
}
