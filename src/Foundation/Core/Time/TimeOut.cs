using System.Collections;
using Engine;

namespace Foundation.Core;

public interface TimeOutListener
{
    void OnTimeOut(string timeoutId);
}

/// <summary>Tells its listener once that a span of the master clock has passed.</summary>
public sealed class TimeOut(string id)
{
    private float timeoutSeconds = 30;
    private Component component = null!;
    private TimeOutListener? listener;
    private RoutineHandle? timeoutRoutine;

    /// <summary>The waiting ends with this component.</summary>
    public void SetComponent(Component component) => this.component = component;

    public void SetTimeOutListener(TimeOutListener? listener) => this.listener = listener;

    public void SetTimeOutSeconds(float seconds) => timeoutSeconds = seconds;

    public void StartTimeOut()
    {
        timeoutRoutine?.Stop();
        timeoutRoutine = component.StartRoutine(Wait(timeoutSeconds));
    }

    public void StopTimeOut() => timeoutRoutine?.Stop();

    private IEnumerator Wait(float seconds)
    {
        var start = TimeManager.Time;
        while (seconds > TimeManager.Time - start) yield return new WaitForEndOfFrame();
        listener?.OnTimeOut(id);
        timeoutRoutine = null;
    }
}
