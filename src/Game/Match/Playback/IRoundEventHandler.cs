using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

/// <summary>Shows one kind of a round's events.</summary>
public interface IRoundEventHandler
{
    /// <summary>The last one that it handled, with the nodes of this client's pitch.</summary>
    RoundEvent? RoundEvent { get; }

    /// <summary>Adds the event's steps to those that the director is going to play.</summary>
    /// <param name="nextConflictOrPassEvent">What comes after it of those kinds; null when nothing does.</param>
    Task HandleEvent(RoundEvent roundEvent, RoundEvent? nextConflictOrPassEvent, CancellationToken cancellationToken);

    /// <summary>Takes note of an event that nobody will see.</summary>
    void Skip(RoundEvent roundEvent);

    /// <summary>Who had the ball in the last event.</summary>
    uint GetPlayerID();
}
