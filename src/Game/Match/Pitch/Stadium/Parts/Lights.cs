/*
 * Builds masts with lamps and the board for the score. Both are placed by depth and add boxes to
 * the builder's mesh. A floodlight also registers one glow for all its lamps, while the board
 * leaves a matrix in stadium.Screen that tells where the score lies.
 */
using System.Numerics;
using Engine;
using static Game.Match.Pitch.StadiumBuilder;

namespace Game.Match.Pitch;

/// <summary>A mast whose lamps look at the pitch; more than two lamps stand in three rows.</summary>
public sealed class Floodlight : StadiumPart
{
    private const float LampWidth = 0.42f;

    public float X, Depth, High = 5;
    public int Lamps = 2;

    internal override void Build(StadiumBuilder stadium)
    {
        var (foot, rows) = (new Vector3(X, 0, Depth), Lamps > 2 ? 3 : 1);
        // From the mast towards the middle of the pitch. X and Depth must not both be 0, as a
        // vector without length has no direction and gives NaN.
        var face = Vector3.Normalize(new Vector3(-X, 0, -Depth));
        var (side, yaw, middle) = (new Vector3(face.Z, 0, -face.X), MathF.Atan2(face.X, face.Z), foot + new Vector3(0, High + rows * 0.3f, 0));
        stadium.Mesh.AddTurned(foot, 7, Paint(Color.Parse("#DDE3F2")), (0.16f, 0), (0.07f, High));
        stadium.Mesh.AddBox(middle, new Vector3(Lamps * LampWidth * 0.55f + 0.06f, rows * 0.36f, 0.10f), Paint(Color.Parse("#454E70")), yaw: yaw, faces: BoxFaces.All);
        for (var row = 0; row < rows; row++)
        {
            for (var lamp = 0; lamp < Lamps; lamp++)
            {
                // Lamps counts one row, so 4 of them make 12 in three rows. Rows and columns are
                // centred: two lamps lie about 0.23 to either side.
                var place = middle + new Vector3(0, (row - (rows - 1) / 2f) * 0.6f, 0) + face * 0.13f + side * ((lamp - (Lamps - 1) / 2f) * LampWidth * 1.08f);
                stadium.Mesh.AddBox(place, new Vector3(0.17f, 0.22f, 0.05f), Paint(Color.Parse("#FFF8DC"), glow: 1), yaw: yaw);
            }
        }
        stadium.AddGlow(middle + face * 0.25f, Lamps * 0.9f);
    }
}

/// <summary>A board high above the far stand that shows the score.</summary>
public sealed class ScoreScreen : StadiumPart
{
    public float Y, Depth, HalfWidth = 3;

    internal override void Build(StadiumBuilder stadium)
    {
        var (center, half) = (new Vector3(0, Y, Depth), HalfWidth * 0.36f);
        stadium.Mesh.AddBox(center, new Vector3(HalfWidth, half, 0.2f), Paint(Color.Parse("#23264A")), yaw: MathF.PI, faces: BoxFaces.All);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Half the height serves as middle and as half size, so the post reaches from the
            // ground to the board's lower edge.
            var post = new Vector3(side * HalfWidth * 0.8f, (Y - half) / 2, Depth + 0.1f);
            stadium.Mesh.AddBox(post, new Vector3(0.12f, (Y - half) / 2, 0.12f), Paint(Color.Parse("#3A4070")), yaw: MathF.PI);
        }
        // The order matters: a flat plate is sized first, then set upright, then moved 0.02 before
        // the board's face.
        stadium.Screen = Matrix4x4.CreateScale(HalfWidth * 1.86f, 1, HalfWidth * 0.62f)
            * Matrix4x4.CreateRotationX(-MathF.PI / 2)
            * Matrix4x4.CreateTranslation(center - new Vector3(0, 0, 0.22f));
    }
}
