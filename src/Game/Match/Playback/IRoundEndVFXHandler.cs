namespace Game.Match.Playback;

public interface IRoundEndVFXHandler
{
    /// <summary>The match is over with this round.</summary>
    bool ShouldZoomIn(CancellationToken cancellationToken);

    /// <summary>One of the player's footballers shows how the match went.</summary>
    Task PlayMatchEndVFX(uint playerId, bool isGoal, bool isTimeout, CancellationToken cancellationToken);

    /// <summary>The shooter shows how his shot went.</summary>
    Task PlayRoundEndVFX(uint playerId, uint footballerNodeId, bool isGoal, CancellationToken cancellationToken);
}
