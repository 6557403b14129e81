/*
 * Drops an avatar onto its node from a given position, at once or after a delay, and plays burst,
 * ripple and bump on landing.
 */
using System.Numerics;
using Engine;
using Foundation.Ui.Audio;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>Footballers do not appear on their places: they come down on them.</summary>
public sealed partial class FieldManager
{
    private static readonly Vector3 Hidden = new(0, -50, 0);

    private static async Task LandAsync(Node node, FootballerAvatar avatar, Vector3 from, float delay = 0)
    {
        if (delay > 0)
        {
            // He is on his node already, so until his turn he waits 50 units below it.
            avatar.Transform.Position = node.Transform.Position + Hidden;
            await Wait.Seconds(delay);
            if (!avatar.Exists()) return;
        }
        avatar.Transform.Position = from;
        avatar.Held.Drop(node.Transform.Position, () =>
        {
            // Runs only at the end of the fall, when either may be gone.
            if (!node.Exists() || !avatar.Exists()) return;
            PitchBursts.Instance?.Play("land", avatar.Transform.Position);
            // Only delayed falls sound here; placing and swapping trigger this sound themselves.
            if (delay > 0) AudioEvents.placefootballerevent.Trigger(0.6f, 0);
            node.Ripple();
            avatar.Plate.Bump(1.25f);
        }, delay > 0 ? 0.2f : 0.13f);
    }
}
