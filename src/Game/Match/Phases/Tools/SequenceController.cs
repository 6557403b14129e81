using Engine;

namespace Game.Match.Phases;

public interface ISequenceController
{
    void PlayEnter();
    void PlayExit();
}

/// <summary>How something comes and how it goes, as two timelines.</summary>
public sealed class SequenceController : Component, ISequenceController
{
    [Serialized] private Timeline enterSequence = null!;
    [Serialized] private Timeline? exitSequence;

    [Serialized] public TimelinePlayer Director { get; private set; } = null!;

    /// <summary>Everything stays as the last moment shows it.</summary>
    public void PlayEnter() => Director.Play(enterSequence, TimelineEnd.Hold);

    public void PlayExit()
    {
        if (exitSequence is not null) Director.Play(exitSequence, Director.End);
    }

    public void Stop() => Director.Stop();

    /// <param name="targetTrackName">Of a track that has no object of its own.</param>
    public void SetGenericBinding(string targetTrackName, SceneObject bindingObject) => Director.Bind(targetTrackName, bindingObject);
}
