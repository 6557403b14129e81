using System.Numerics;
using Engine;
using Game.Match.Pitch;
using Rigward;

namespace Game.Match.Show;

/// <summary>
/// Shows a shot: one at the far goal past the shooter's shoulder, one at the near goal from behind its net, so that he comes towards us.
/// First the picture is his; with the ball it goes over to the goal.
/// </summary>
public sealed class ShotCamera : Component
{
    /// <summary>How far it stands behind the shooter, and how far behind the near goal.</summary>
    private const float BehindShooter = 6.2f, BehindGoal = 9;

    /// <summary>Seconds in which the picture goes over to the goal.</summary>
    private const float ToGoal = 0.4f;

    [Serialized] private VirtualCamera farGoal = null!, nearGoal = null!;
    [Serialized] private VirtualCameraDeoccluder farView = null!, nearView = null!;
    [Serialized] private ActionFocus focus = null!;

    /// <summary>From the shooter, or from the near goal, to the camera.</summary>
    private Vector3 offset;

    /// <summary>From the shooter to the goal, along the ground.</summary>
    private Vector3 way;

    /// <summary>How far the picture has gone over to the goal, 0 to 1.</summary>
    private float passed;
    private bool isShot;

    public void Show(Puppet shooter)
    {
        Hide();
        var (isFar, place) = (shooter.Team == RigTeam.Local, shooter.Transform.Position);
        var (camera, view) = isFar ? (farGoal, farView) : (nearGoal, nearView);
        way = (camera.LookAt!.Position - place) with { Y = 0 };
        // A little beside the ball's way, towards the middle of the pitch. Behind the goal so high that the bar does not cross the shooter.
        var side = place.X > 0 == isFar ? -1 : 1;
        offset = isFar ? way.Direction() * -BehindShooter + new Vector3(1.1f * side, 4.2f, 0) : way.Direction() * BehindGoal + new Vector3(1.9f * side, 7.2f, 0);
        camera.Follow = isFar ? shooter.Transform : camera.LookAt;
        view.Subject = shooter.Transform;
        (passed, isShot) = (0, false);
        camera.Enabled = true;
        Place();
    }

    /// <summary>The ball is on its way.</summary>
    public void FollowBall() => isShot = true;

    public void Hide() => farGoal.Enabled = nearGoal.Enabled = false;

    protected override void OnCreated() => Hide();

    protected override void OnFrame()
    {
        if (isShot) passed = MathF.Min(1, passed + Time.Delta / ToGoal);
        Place();
    }

    private void Place()
    {
        var part = Ease.InOutSine.Apply(passed);
        if (farGoal.Enabled)
        {
            farGoal.FollowOffset = offset + way * (0.5f * part) + focus.Tremor;
            farGoal.LookAtOffset = new Vector3(0, 1.3f, 1.8f) * part;
            farGoal.FieldOfView = float.Lerp(44, 56, part);
        }
        else if (nearGoal.Enabled)
        {
            nearGoal.FollowOffset = offset + focus.Tremor;
            nearGoal.LookAtOffset = Vector3.Lerp(way * -0.62f, new Vector3(0, 2.2f, 0), part);
            nearGoal.FieldOfView = float.Lerp(34, 47, part);
        }
    }
}
