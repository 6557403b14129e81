using System.Numerics;
using Engine;
using Game.Match.Board;
using Game.Match.Pitch;
using Rigward;

namespace Game.Match.Show;

/// <summary>Shows a shot: one at the far goal past the shooter's shoulder, one at the near goal from behind its net.</summary>
public sealed class ShotCamera : Component
{
    /// <summary>Where it stands behind the shooter, seen from the goal: how far back, how high, and how far to the side.</summary>
    private const float Back = 6.2f, Up = 4.2f, Side = 1.1f;

    [Serialized] private VirtualCamera farGoal = null!, nearGoal = null!;
    [Serialized] private VirtualCameraDeoccluder farView = null!;
    [Serialized] private ActionFocus focus = null!;

    private Vector3 behind;

    public void Show(Puppet shooter)
    {
        Hide();
        if (shooter.Team == RigTeam.Local) LookPast(shooter.Transform);
        (shooter.Team == RigTeam.Local ? farGoal : nearGoal).Enabled = true;
    }

    public void Hide() => farGoal.Enabled = nearGoal.Enabled = false;

    protected override void OnCreated() => Hide();

    protected override void OnFrame()
    {
        if (farGoal.Enabled) farGoal.FollowOffset = behind + focus.Tremor;
    }

    /// <summary>From the side on which nobody stands at the shooter's elbow: so the ball's way is seen.</summary>
    private void LookPast(Transform shooter)
    {
        farGoal.Follow = farView.Subject = shooter;
        var away = ((shooter.Position - farGoal.LookAt!.Position) with { Y = 0 }).Direction();
        var right = new Vector3(-away.Z, 0, away.X);
        var crowd = 0f;
        foreach (var node in StadiumManager.Instance.Stadium!.NodeController.GetAllNodesWithFootballers(isOpponent: true, [typeof(GoalKeeperNode)]))
        {
            var other = node.AvatarInNode!.Transform.Position - shooter.Position;
            if (Vector3.Dot(other, away) is > -5 and < 0.5f) crowd += MathF.Sign(Vector3.Dot(other, right)) / (1 + other.LengthSquared());
        }
        behind = away * Back + right * (crowd > 0 ? -Side : Side) + new Vector3(0, Up, 0);
    }
}
