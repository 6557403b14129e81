/*
 * Marks the footballer under the pointer by setting his plate's Beat to 1.12, and sets it back to
 * 1 when the pointer finds another or nobody.
 */
using System.Numerics;
using Engine;
using Game.Match.Modes;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>Whoever the pointer is on can be picked up: his numbers grow a little.</summary>
public sealed class PointedFootballer : Component
{
    private const float Grown = 1.12f;

    private FootballerAvatar? pointed;
    private Vector2 pointer;

    /// <summary>
    /// Needs both a pitch under preparation and a local player who is not ready yet.
    /// </summary>
    private static bool CanPickUp =>
        StadiumManager.Instance.Stadium is { NodeController.IsBeingPrepared: true }
        && PlayerRoundStateManager.Instance is { PlayerRoundStateHandler.LocalPlayerRoundState.IsReady: false };

    protected override void OnFrame()
    {
        var input = GameLoop.Current.Input;
        // A held pointer is not stored, so if it was moved while held, the first frame after
        // release looks again.
        if (input.Pointer == pointer || input.PointerHeld) return;
        pointer = input.Pointer;
        var found = CanPickUp ? IInputHandler.GetClosestNodeWithAvatarToMouse()?.Avatar : null;
        if (found == pointed) return;
        if (pointed.Exists()) pointed.Plate.Beat = 1;
        pointed = found;
        found?.Plate.Beat = Grown;
    }
}
