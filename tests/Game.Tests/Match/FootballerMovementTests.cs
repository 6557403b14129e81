/*
 * Tests the controllers that move, turn and animate a footballer. The movement and turning tests
 * put a single controller on a bare scene object and step the loop by hand. The running test
 * places a whole footballer on a pitch that shares this loop, and checks the animation without any
 * movement.
 */
using System.Numerics;
using Engine;
using Game.Footballers;
using Game.Match.Pitch;

namespace Game.Tests.Match;

public sealed class FootballerMovementTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly SceneObject footballer = new("footballer");

    public void Dispose() => loop.Dispose();

    [Fact]
    public void HeArrivesNearHisTargetOnceAndFollowsItOn()
    {
        var (mover, target, arrivals) = (footballer.AddComponent<FootballerMovementController>(), new SceneObject("target").Transform, 0);
        target.Position = new Vector3(0, 0, 1);
        mover.MoveTowards(target, 2, _ => arrivals++);
        var frames = 0;
        for (; mover.IsMoving; frames++) loop.Step();
        // He has arrived once he is 0.1 away: 0.9 units at speed 2 take 0.45 s, or 27 frames at 60
        // a second. One frame either way allows for rounding.
        Assert.Equal((1, true), (arrivals, frames is >= 26 and <= 28));
        target.Position = new Vector3(2, 0, 1);
        for (var i = 0; i < 120; i++) loop.Step();
        // He has followed the target to its new place, but the callback isn't called a second
        // time.
        Assert.Equal(1, arrivals);
        Assert.True(Vector3.Distance(footballer.Transform.Position, target.Position) <= 0.1f);

        target.Position = new Vector3(2, 0, 9);
        mover.MoveTowards(target, 0, _ => arrivals++);
        // A vector is taken as a direction, not a place: 60 frames at speed 3 carry him from about
        // x = 2 to 5. It also replaces the move before, whose callback stays silent.
        mover.MoveTowards(Vector3.UnitX, 3);
        for (var i = 0; i < 60; i++) loop.Step();
        Assert.Equal(1, arrivals);
        Assert.InRange(footballer.Transform.Position.X, 4.8f, 5.2f);
        mover.SetOriginalPosition(new Vector3(1, 0, 1));
        mover.Stop();
        mover.ResetPositionTo();
        // A further step shows that no movement is left to carry him off the spot.
        loop.Step();
        Assert.Equal(new Vector3(1, 0, 1), footballer.Transform.Position);
    }

    /// <summary>
    /// Angles run from +Z towards +X and keep their sign, so a target on the left is -90 and not
    /// 270.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 90)]
    [InlineData(-1, 0, -90)]
    [InlineData(0, -1, 180)]
    [InlineData(0, 5, 0)]
    public void HeTurnsTheShorterWay(float x, float z, float degrees)
    {
        var turner = footballer.AddComponent<FootballerRotateController>().With("ModelTransform", footballer.Transform);
        var turned = false;
        turner.LookAt(new Vector3(x, 0, z), _ => turned = true);
        Assert.Equal(degrees, turner.GetAngle(Vector3.UnitZ, limit: false), 0.01f);
        turner.Stop(complete: false);
        Assert.Equal((Quaternion.Identity, false), (footballer.Transform.Rotation, turned));
        // The turn given up above still knows its goal: completing it now jumps there and calls
        // back.
        turner.Stop(complete: true);
        Assert.True(turned && Vector3.Distance(footballer.Transform.Forward, Vector3.Normalize(new Vector3(x, 0, z))) < 1e-4f);
    }

    /// <summary>
    /// The blend is the angle to his way divided by 180: 0 ahead, 90 / 180 = 0.5 to the side, 1
    /// behind.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 0)]
    [InlineData(5, 0, 0.5f)]
    [InlineData(0, -5, 1)]
    public void HeRunsForwardsSidewaysOrBackwardsAsHisWayLies(float right, float forwards, float blend)
    {
        using var pitch = new MatchPitch(loop: loop);
        var avatar = pitch.Place(3, MatchPitch.Any<MidFielder>());
        var (animator, target, place) = (avatar.GetComponent<Animator>()!, new SceneObject("target").Transform, avatar.Transform.Position);
        pitch.Run(1);
        // The target is given in his own axes, so right means his right whichever way he faces.
        target.Position = avatar.Transform.ToWorld(new Vector3(right, 0, forwards));
        avatar.GetComponent<FootballerRunDirectionAdapter>()!.EnableDynamicRun(target);
        pitch.Run(0.5);
        Assert.True(animator.IsInState(Animator.Hash("Prepare/RunBlend")));
        Assert.Equal(blend, animator.GetFloat(Animator.Hash("RunBlendValue")), 0.01f);
        // Somebody else moves him.
        Assert.Equal(place, avatar.Transform.Position);
    }
}
