/*
 * Measures the steps of the start-up, each from the one reported before it. The constructor
 * subscribes StateEntered to five state types, and the first entry into each sends one histogram
 * value. The set of reported names and the time mark are the shared state.
 */
using Engine;
using Foundation.Analytics;
using Foundation.Core;

namespace Game.App;

/// <summary>Reports once how long the start-up took to each of its states.</summary>
public sealed class DatadogStatesListener
{
    private readonly Type[] statesToListen =
        [typeof(BootstrapState), typeof(ConfigurationLoadState), typeof(LoginState), typeof(ConnectingState), typeof(MainMenuState)];

    private readonly HashSet<string> reported = [];
    private readonly Reporter datadog;
    private readonly ZoStatesManager statesManager;
    /// <summary>
    /// The first step counts from the creation of this listener.
    /// </summary>
    private DateTime lastStateUpdateTime = Time.UtcNow;

    public DatadogStatesListener(Reporter datadog, ZoStatesManager statesManager)
    {
        this.datadog = datadog;
        this.statesManager = statesManager;
        StartListening();
    }

    public void StartListening()
    {
        foreach (var state in statesToListen) statesManager.AddEnterEventListener(state, StateEntered);
    }

    public void StopListening()
    {
        foreach (var state in statesToListen) statesManager.RemoveEnterEventListener(state, StateEntered);
    }

    private void StateEntered(StateEventArgs args, ZoStatesManager manager)
    {
        var name = args.State.GetType().Name;
        // The set comes first: a repeated entry, such as a second login, neither sends anything
        // nor moves the time mark.
        if (reported.Add(name)) datadog.SendEvent(MetricType.Histogram, "time_to_state", GetPartialTime(), [new DataDogTag("state", name)], 1).Forget();
    }

    /// <summary>
    /// Reads and resets the mark in one go, so call it once per report. With entries 300 ms and
    /// 1100 ms after creation the values are 300 and 800, not 300 and 1100.
    /// </summary>
    private int GetPartialTime()
    {
        var now = Time.UtcNow;
        var passed = (int)(now - lastStateUpdateTime).TotalMilliseconds;
        lastStateUpdateTime = now;
        return passed;
    }
}
