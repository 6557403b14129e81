using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Moves the match's ball for the round playback.</summary>
public interface IPuppetBallMover
{
    /// <param name="duration">Seconds; with <paramref name="isSpeedBased"/> units in a second.</param>
    void MoveTo(Vector3 endPosition, float duration, bool isSpeedBased, Ease ease);

    /// <summary>Puts the ball on the centre spot.</summary>
    void Center();
}
