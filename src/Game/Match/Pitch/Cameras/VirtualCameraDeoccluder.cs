using System.Numerics;
using Engine;
using Game.Match.Board;

namespace Game.Match.Pitch;

/// <summary>Hides the footballers who stand between the camera and whom it is about, also while it is on its way.</summary>
public sealed class VirtualCameraDeoccluder : Component, IVirtualCameraExtension
{
    /// <summary>From the place that he stands on: what a footballer takes up, a keeper who has dived, too.</summary>
    private static readonly Vector3 Least = new(-2, 0, -0.5f), Most = new(2, 2.2f, 0.5f);

    /// <summary>How far from the way of a shot nobody is seen.</summary>
    private const float ShotWidth = 1.8f;

    /// <summary>How much farther away than its target somebody may stand and still be hidden. Below 0: how much nearer he must be.</summary>
    [Serialized] private float distanceOffsetToDeOcclude;

    /// <summary>For the camera of a shot: where the ball goes. Only the keeper is seen on its way.</summary>
    [Serialized] private Transform? goal;

    /// <summary>Null: whatever the camera looks at.</summary>
    public Transform? Subject { get; set; }

    public void OnCameraPlaced(VirtualCamera camera)
    {
        var subject = Subject.Exists() ? Subject : camera.LookAt;
        if (!subject.Exists() || Camera.Main is not { } eye || StadiumManager.Instance.Stadium?.NodeController is not { } nodes) return;
        var reach = Vector3.Distance(camera.Transform.Position, subject.Position) + distanceOffsetToDeOcclude;
        var view = new Frustum(eye.ViewProjection);
        // Until he comes into the picture, nobody leaves it for him.
        if (!view.Touches(new Bounds(subject.Position, subject.Position + Vector3.UnitY))) return;
        foreach (var node in nodes.GetAllNodesWithFootballers([]))
        {
            var (footballer, place) = (node.AvatarInNode!, node.AvatarInNode!.Transform.Position);
            if (!view.Touches(new Bounds(place + Least, place + Most))) continue;
            var willBeNear = Vector3.Distance(camera.Transform.Position, place) <= reach;
            // From far away nobody is in the way yet. But whoever is hidden comes back neither on the camera's way nor before a shot is over.
            var isInTheWay = footballer.RendererToggler.IsRendered
                ? (willBeNear && Vector3.Distance(eye.Transform.Position, place) <= reach) || (goal.Exists() && IsBeside(place, subject.Position, goal.Position))
                : willBeNear || goal.Exists();
            if (footballer.Transform != subject && !IsKeeperOfGoal(node) && isInTheWay) footballer.RendererToggler.DisableRender();
            else footballer.RendererToggler.EnableRender();
        }
    }

    private bool IsKeeperOfGoal(Node node) => goal.Exists() && node is GoalKeeperNode && node.IsOpponent == goal.Position.Z > 0;

    /// <summary>So near the way of a shot that he would hide some of it.</summary>
    private static bool IsBeside(Vector3 footballer, Vector3 from, Vector3 to)
    {
        var (way, there) = ((to - from) with { Y = 0 }, (footballer - from) with { Y = 0 });
        var part = Math.Clamp(Vector3.Dot(there, way) / way.LengthSquared(), 0, 1);
        return Vector3.Distance(there, way * part) < ShotWidth;
    }
}
