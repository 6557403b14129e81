using System.Numerics;
using Engine;
using Game.Match.Board;
using Game.Match.Pitch;
using Rigward;

namespace Game.Match.Show;

/// <summary>Shows a shot: one at the far goal past the shooter's shoulder, one at the near goal from behind its net.</summary>
public sealed class ShotCamera : Component
{
    /// <summary>How far to the side of the ball's way it stands.</summary>
    private const float Side = 1.9f;

    /// <summary>How much of the shooter's way to the side the camera behind the net goes along with, and how much its aim.</summary>
    private const float Along = 0.3f, AimAlong = 0.4f;

    [Serialized] private VirtualCamera farGoal = null!, nearGoal = null!;
    [Serialized] private VirtualCameraDeoccluder farView = null!;

    public void Show(Puppet shooter)
    {
        Hide();
        if (shooter.Team == RigTeam.Local) LookPast(shooter.Transform);
        else LookThroughNet(shooter.Transform.Position.X);
        (shooter.Team == RigTeam.Local ? farGoal : nearGoal).Enabled = true;
    }

    public void Hide() => farGoal.Enabled = nearGoal.Enabled = false;

    protected override void OnCreated() => Hide();

    /// <summary>From the side on which nobody stands at the shooter's elbow: so the ball's way is seen.</summary>
    private void LookPast(Transform shooter)
    {
        farView.Subject = shooter;
        var crowd = 0f;
        foreach (var node in StadiumManager.Instance.Stadium!.NodeController.GetAllNodesWithFootballers(isOpponent: true, [typeof(GoalKeeperNode)]))
        {
            var away = node.AvatarInNode!.Transform.Position - shooter.Position;
            if (away.Z is > -0.5f and < 5) crowd += MathF.Sign(away.X) / (1 + away.LengthSquared());
        }
        farGoal.FollowOffset = farGoal.FollowOffset with { X = crowd > 0 ? -Side : Side };
    }

    private void LookThroughNet(float across)
    {
        nearGoal.Transform.Position = nearGoal.Transform.Position with { X = across * Along };
        nearGoal.LookAtOffset = new Vector3(across * AimAlong, 0, 0);
    }
}
