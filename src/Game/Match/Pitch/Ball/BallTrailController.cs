/*
 * Shows the trail at a Shoot event from whichever puppet, and hides it at a Save or once a frame
 * finds the ball's physics enabled.
 */
using Engine;
using Rigward;

namespace Game.Match.Pitch;

/// <summary>Shows a streak behind a shot, until it is saved or has gone into the goal.</summary>
public sealed class BallTrailController : Component
{
    [Serialized] private SceneObject trail = null!;
    [Serialized] private BallPhysicsController ballPhysics = null!;

    protected override void OnStarted()
    {
        // With no master at this point, nothing here ever shows the trail.
        if (PuppetsMaster.Instance is { } master) master.OnEventUpdate += React;
        trail.SetActive(false);
    }

    protected override void OnFrame()
    {
        // A Shoot while physics is on shows the trail only until this check.
        if (trail.ActiveSelf && ballPhysics.IsPhysicsEnabled) trail.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        if (PuppetsMaster.Instance is { } master) master.OnEventUpdate -= React;
    }

    private void React(Puppet puppet, AnimationEvent moment)
    {
        if (moment is AnimationEvent.Shoot) trail.SetActive(true);
        else if (moment is AnimationEvent.Save) trail.SetActive(false);
    }
}
