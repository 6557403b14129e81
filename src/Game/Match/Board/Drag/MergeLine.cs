/*
 * Draws a curved line between two transforms that may both be moving. DrawLine only stores them;
 * OnLateFrame works the arc out anew each time and gives the same points to all line renderers.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Board;

/// <summary>An arc from one footballer to the one he merges with, with a glow at both ends.</summary>
public sealed class MergeLine : Component
{
    private const int Points = 9;
    /// <summary>
    /// The lift is distance * 0.72 * part * (1 - part), so it is zero at both ends and greatest
    /// halfway. For ends 4 apart, height is 2.88 and the middle point (i = 4, part = 0.5) rises by
    /// 0.72.
    /// </summary>
    private const float Arch = 0.72f;

    [Serialized] private List<LineRenderer> lineRenderers = [];
    [Serialized] private List<SceneObject> mergeEndParticleGlows = [];
    [Serialized] private float yOffset = 0.8f;

    private Transform? from, to;

    public void DrawLine(Transform fromTransform, Transform toTransform) => (from, to) = (fromTransform, toTransform);

    protected override void OnLateFrame()
    {
        if (from is null || to is null || !from.Exists() || !to.Exists()) return;
        var (a, b) = (from.Position + new Vector3(0, yOffset, 0), to.Position + new Vector3(0, yOffset, 0));
        Span<Vector3> points = stackalloc Vector3[Points];
        var height = Vector3.Distance(a, b) * Arch;
        for (var i = 0; i < Points; i++)
        {
            var part = i / (Points - 1f);
            points[i] = Vector3.Lerp(a, b, part) + new Vector3(0, height * part * (1 - part), 0);
        }
        foreach (var line in lineRenderers) line.SetPoints(points);
        // The first glow sits at the start, any further one at the end.
        for (var i = 0; i < mergeEndParticleGlows.Count; i++) mergeEndParticleGlows[i].Transform.Position = i == 0 ? a : b;
    }
}
