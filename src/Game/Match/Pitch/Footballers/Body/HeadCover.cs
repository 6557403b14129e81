using System.Numerics;
using System.Runtime.InteropServices;

namespace Game.Match.Pitch;

/// <summary>Where a piece lies on the head, and how thick. Angles are in radians: above the level, and around from the front.</summary>
/// <param name="below">Where a direction from the head's middle leaves what the piece lies on.</param>
internal sealed class HeadCover(HeadPiece piece, Func<Vector3, Vector3> below)
{
    public bool IsRound => piece.Reach == new Vector2(0, 180);

    /// <summary>Where it begins, and how far it goes around the head.</summary>
    public (float From, float Length) Reach
    {
        get
        {
            var reach = piece.Reach * MathF.PI / 180;
            return reach.X > 0 ? (reach.X, MathF.Tau - 2 * reach.X) : (-reach.Y, 2 * reach.Y);
        }
    }

    public float LineAt(float around) => EdgeAt(piece.Line, around);

    public float TopAt(float around) => piece.Top.Count > 0 ? EdgeAt(piece.Top, around) : MathF.PI / 2;

    public float ThicknessAt(float height, float around)
    {
        var (top, front, side, back) = (piece.Thickness.X, piece.Thickness.Y, piece.Thickness.Z, piece.Thickness.W);
        var low = Curve([front, (front + side) / 2, side, (side + back) / 2, back], around);
        var thickness = float.Lerp(low, top, MathF.Pow(MathF.Max(0, MathF.Sin(height)), 2.5f));
        return thickness + piece.Bump.X * (MathF.Sin(around * piece.Bump.Y) * MathF.Cos(height) + MathF.Sin(height * piece.Bump.Y + around * 2) * 0.7f);
    }

    /// <summary>A place over what the piece lies on.</summary>
    public Vector3 At(Vector3 direction, float above) => below(direction) + direction * above;

    /// <summary>The surface for the next piece.</summary>
    public Vector3 Outside(Vector3 direction)
    {
        if (piece.Line.Count == 0 || piece.Top.Count > 0) return below(direction);
        var (height, around) = (MathF.Asin(Math.Clamp(direction.Y, -1, 1)), MathF.Atan2(direction.X, direction.Z));
        return At(direction, (ThicknessAt(height, around) + piece.Curls * 0.5f) * Math.Clamp((height - LineAt(around)) * 6, 0, 1));
    }

    private float EdgeAt(List<float> edge, float around) => MathF.Asin(Curve(CollectionsMarshal.AsSpan(edge), around - piece.Parting * MathF.PI / 180));

    /// <summary>A value given at even steps from the front (0) to the back (pi).</summary>
    private static float Curve(ReadOnlySpan<float> values, float around)
    {
        var t = MathF.Abs(MathF.IEEERemainder(around, MathF.Tau)) / MathF.PI * (values.Length - 1);
        var i = Math.Min((int)t, values.Length - 2);
        t -= i;
        return float.Lerp(values[i], values[i + 1], t * t * (3 - 2 * t));
    }
}
