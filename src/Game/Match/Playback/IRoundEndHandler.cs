namespace Game.Match.Playback;

/// <summary>What follows a round that ended in one of the three ways: a goal, a missed shot, no shot at all.</summary>
public interface IRoundEndHandler
{
    /// <param name="roundEventHandler">Of the round's last event; null when there was none yet.</param>
    bool CanHandle(IRoundEventHandler? roundEventHandler);

    /// <summary>Shows how the footballers take it.</summary>
    Task Handle(CancellationToken cancellationToken);

    void HandleMatchAnalytics();
}
