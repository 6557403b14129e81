using System.Numerics;
using Game.Match.Modes;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>A footballer makes room, step by step, for the one who is held over his place: to the front when he is right above, so that both can be seen.</summary>
public sealed class FootballerSwapVisualiser(FootballerAvatar thisAvatar)
{
    private const float Above = 0.3f;

    private Vector3? initialPosition;

    /// <summary>Once a frame, while the other one hangs over him.</summary>
    public void ShowAsSwappable(FootballerAvatar otherAvatar)
    {
        var (here, other) = (thisAvatar.Transform.Position, otherAvatar.Transform.Position);
        initialPosition ??= here;
        var away = initialPosition.Value - other;
        away = away.Length() > Above ? Vector3.Normalize(away) : -Vector3.UnitZ;
        var height = GameplayManager.Instance!.GameSettings.SwappableHeightOffset;
        var distance = Vector3.Distance(here with { Y = 0 }, other);
        var step = height * (1 - distance);
        thisAvatar.Transform.Position = new Vector3(here.X + away.X * step, height * distance, here.Z + away.Z * step);
    }

    /// <summary>Back where he stood. Next time he may stand elsewhere.</summary>
    public void ResetShowingAsSwappable()
    {
        if (initialPosition is { } place) thisAvatar.Transform.Position = place;
        initialPosition = null;
    }
}
