/*
 * Tests how the ball moves along a set path, flies into the net and rolls, with the stage and ball
 * copied from the game's own templates. Moves are started on the movement controller, and Run then
 * steps the loop by hand, so the frame length is under the test's control.
 */
using System.Numerics;
using Engine;
using Game.Match.Pitch;

namespace Game.Tests.Match;

public sealed class BallTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly Ball ball;

    public BallTests()
    {
        loop.Assets.Load<Template>("pitch/stage").Result!.Copy();
        ball = loop.Assets.Load<Template>("pitch/ball").Result!.Copy<Ball>();
    }

    public void Dispose() => loop.Dispose();

    private BallMovementController Mover => ball.MovementController;

    /// <summary>
    /// Takes whole frames, so it may run past the time asked for: 0.25 s in frames of 0.1 s takes
    /// three of them, 0.3 s.
    /// </summary>
    private void Run(double seconds, double frame = 1.0 / 60)
    {
        for (var time = 0.0; time < seconds; time += frame) loop.Step(frame);
    }

    [Fact]
    public void AMoveThatCutsAnotherShortAnswersForBoth()
    {
        var (stops, ends) = (0, new List<string>());
        Mover.OnStop += () => stops++;
        Mover.SetBallParent(new SceneObject("footballer").Transform, resetLocalPosition: false);
        Mover.MoveTo(new Vector3(0, 0.15f, 4), 0.5f, false, Ease.Linear, _ => ends.Add("first"));
        Run(0.25);
        // With true the number is a speed, with false a duration. Even from z = 4 the way is 4.47
        // units, 0.56 s at speed 8, so it ends within the 0.6 s below.
        Mover.MoveTo(new Vector3(2, 0.15f, 0), 8, true, Ease.Linear, _ => ends.Add("second"));
        Assert.True(Mover.IsMoving);
        Assert.Null(ball.Owner.Parent);
        Run(0.6);
        // The move cut short also raises OnStop and calls its own callback, so whoever waits for
        // it isn't left hanging.
        Assert.Equal((2, 2), (stops, ends.Count));
        Assert.Equal(new Vector3(2, 0.15f, 0), ball.Transform.Position);
        Assert.False(Mover.IsMoving);
    }

    /// <summary>
    /// A way of 7.5 units in 0.5 s means 15 a second, so a frame of 0.2 s covers 3 units, more than
    /// the whole depth accepted below.
    /// </summary>
    [Theory]
    [InlineData(1.0 / 60)]
    [InlineData(0.1)]
    [InlineData(0.2)]
    public void ABallInTheGoalFliesIntoTheNetAndStaysThereUntilItIsCentered(double frame)
    {
        Mover.MoveTo(new Vector3(1, 1.2f, 7.5f), 0.5f, false, Ease.Linear);
        Run(0.4, frame);
        Assert.False(ball.PhysicsController.IsPhysicsEnabled);
        Run(3, frame);
        Assert.True(ball.PhysicsController.IsPhysicsEnabled);
        Assert.InRange(ball.Transform.Position.Z, 7, 8.05f);
        Assert.Equal(0.195f, ball.Transform.Position.Y, 0.02f);

        Mover.Center();
        Run(0.2);
        Assert.False(ball.PhysicsController.IsPhysicsEnabled);
        Assert.Equal(BallMovementController.CenterField, ball.Transform.Position);
    }

    [Fact]
    public void TheBallRollsAlikeAtAnyFrameRateAndOnlyAlongThePitch()
    {
        Run(0.1);
        Mover.MoveTo(new Vector3(3, 0.15f, 0), 0.5f, false, Ease.Linear);
        Run(0.6);
        // Travel along X leaves the rotation alone; only Z turns the ball.
        Assert.Equal(Quaternion.Identity, ball.Transform.Rotation);

        Mover.MoveTo(new Vector3(3, 0.15f, 0.15f), 0.5f, false, Ease.Linear);
        for (var i = 0; i < 8; i++) loop.Step(0.1);
        // The angle is the way divided by 0.15: a way of 0.15 along Z gives 1 radian about X.
        var expected = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1);
        // A quaternion and its negative are the same rotation, so the sign of the product is
        // dropped.
        Assert.Equal(1, Math.Abs(Quaternion.Dot(expected, ball.Transform.Rotation)), 1e-4f);
    }
}
