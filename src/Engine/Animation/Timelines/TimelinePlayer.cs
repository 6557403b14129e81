namespace Engine;

/// <summary>What a timeline does when it is over.</summary>
public enum TimelineEnd
{
    /// <summary>Everything stays as the last moment shows it.</summary>
    Hold,

    Loop,

    /// <summary>What moved is as it was before the first time.</summary>
    Reset,
}

/// <summary>Plays timelines on the objects that are bound to their tracks. A track without one is left out.</summary>
public sealed class TimelinePlayer : Component
{
    private readonly Dictionary<(TimelineTrack Track, SceneObject Thing), TimelineTrack> prepared = [];

    /// <summary>By the names of tracks, and of what tracks name themselves, in whatever timeline they are. What is missing here, players above may know.</summary>
    [Serialized] private Dictionary<string, SceneObject> bindings = [];

    private Sequence? sequence;

    /// <summary>The one that played last or plays next.</summary>
    [Serialized] public Timeline? Timeline { get; private set; }

    [Serialized] public TimelineEnd End { get; private set; }

    [Serialized] public bool PlaysOnActivation { get; private set; }

    public bool IsPlaying => sequence is { IsPlaying: true };

    /// <summary>From the beginning, whatever it did before.</summary>
    [Signal] public void Play()
    {
        if (Timeline is null) Log.Error($"\"{Name}\" has no timeline to play.");
        else Play(Timeline, End);
    }

    public void Play(Timeline timeline, TimelineEnd end)
    {
        Stop();
        Timeline = timeline;
        var playing = sequence = new Sequence();
        playing.SetTarget(this).OnComplete(() => Finish(end));
        playing.ExtendTo(timeline.Seconds);
        foreach (var track in timeline.Tracks)
            if (Bound(track.Name) is { } thing) Prepared(track, thing).AddTo(playing, thing, this);
    }

    /// <summary>Jumps to the end of the part that plays, if the timeline lets one skip it; what would have happened until then happens at once.</summary>
    public bool Hurry()
    {
        if (sequence is not { IsPlaying: true } playing || Timeline!.Skips.Find(skip => playing.Seconds >= skip.From && playing.Seconds < skip.To) is not { } part) return false;
        playing.MoveTo(part.To);
        return true;
    }

    /// <summary>Where it is; what moved stays there.</summary>
    public void Stop() => sequence?.Kill();

    /// <summary>Counts from the next time that it plays.</summary>
    public void Bind(string track, SceneObject thing) => bindings[track] = thing;

    /// <param name="track">Its place in the present timeline.</param>
    public void Bind(int track, SceneObject thing)
    {
        if (Timeline?.Tracks.ElementAtOrDefault(track) is { } found) Bind(found.Name, thing);
        else Log.Error($"The timeline \"{Timeline?.Name}\" of \"{Name}\" has no track {track} for \"{thing.Name}\".");
    }

    /// <summary>Null when nothing that still exists has the name.</summary>
    internal SceneObject? Bound(string name) =>
        bindings.GetValueOrDefault(name) is { IsDestroyed: false } thing ? thing : Owner.Parent?.GetComponentInParent<TimelinePlayer>()?.Bound(name);

    /// <summary>Places that the content gave are known only until something moves.</summary>
    protected internal override void OnCreated()
    {
        foreach (var track in Timeline?.Tracks ?? [])
            if (Bound(track.Name) is { } thing) Prepared(track, thing);
    }

    protected internal override void OnActivated()
    {
        if (PlaysOnActivation) Play();
    }

    protected internal override void OnDeactivated() => Stop();

    private TimelineTrack Prepared(TimelineTrack track, SceneObject thing)
    {
        if (!prepared.TryGetValue((track, thing), out var own)) prepared[(track, thing)] = own = track.For(thing);
        return own;
    }

    private void Finish(TimelineEnd end)
    {
        if (end == TimelineEnd.Loop) Play(Timeline!, end);
        if (end != TimelineEnd.Reset) return;
        foreach (var ((_, thing), track) in prepared)
            if (!thing.IsDestroyed) track.Reset();
    }
}
