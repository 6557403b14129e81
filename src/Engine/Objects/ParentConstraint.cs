using System.Numerics;

namespace Engine;

/// <summary>Keeps its object where its sources are, and turned as they are, as if it hung below them. Several sources share it by their weights.</summary>
public sealed class ParentConstraint : Component
{
    private readonly List<(Transform Source, float Weight)> sources = [];

    public void AddSource(Transform source, float weight = 1) => sources.Add((source, weight));

    protected internal override void OnLateFrame()
    {
        var (place, turn, total) = (Vector3.Zero, Quaternion.Identity, 0f);
        foreach (var (source, weight) in sources)
        {
            if (source.IsDestroyed || weight <= 0) continue;
            total += weight;
            place += source.Position * weight;
            turn = Quaternion.Slerp(turn, source.Rotation, weight / total);
        }
        if (total > 0) (Transform.Position, Transform.Rotation) = (place / total, turn);
    }
}
