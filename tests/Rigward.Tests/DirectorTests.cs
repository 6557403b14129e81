/*
 * Builds small rounds on a RigScene and checks how the sequence, the ball, the animators and the
 * puppet lookup behave at their edges: a motion that never ends, a step that throws, a cancelled
 * round, a late receiver, a refused step. Most tests set up the scene and a first puppet with
 * Place, queue steps on rig.Master, drive the loop with Run or RunUntil, and then read positions,
 * animator states or rig.Errors. RunUntil tells whether its condition came true within the limit,
 * so a condition that is always false just lets that much time pass.
 */
using System.Numerics;
using Engine;
using Rigward;
using static Rigward.FieldPosition;

namespace Rigward.Tests;

public class DirectorTests
{
    [Fact]
    public void AStepThatNeverEndsIsGivenUpAndEndsTheRound()
    {
        using var rig = new RigScene();
        var runner = Place(rig, Team.Local, MidfielderLeft);
        // With the animator off the kickoff's motion can't play to its end, so only the timeout
        // can finish the step.
        runner.AnimatorController.Animator.Enabled = false;
        var (ended, next) = (0, 0);
        rig.Master.AddActionKickoff(Team.Local, MidfielderLeft, rig.Tester.Ball).OnComplete += () => ended++;
        rig.Master.AddActionRun(Team.Local, MidfielderLeft, rig.Tester.Ball).OnStart += () => next++;

        var start = rig.Loop.Clock.Now;
        rig.Loop.Run(rig.Master.PlaySequenceAsync(CancellationToken.None));
        // The lower bound proves that the step was given its full ten seconds; the 0.2 above it
        // leaves room for the last frames.
        Assert.InRange(rig.Loop.Clock.Now - start, 10, 10.2);
        Assert.Equal("[Rigward] Action 'KickoffAction' timeout!", Assert.Single(rig.Errors));
        // The abandoned kickoff still reports its completion once, while the run queued behind it
        // never starts.
        Assert.Equal((1, 0), (ended, next));
    }

    /// <summary>
    /// Throws from the call itself, before there is a task to await, so the sequence meets the
    /// failure while it begins the step.
    /// </summary>
    private sealed class ImpossibleAction : SequenceAction
    {
        public override Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken) => throw new InvalidOperationException("on purpose");

        public override string Description() => "[ImpossibleAction]";
    }

    [Fact]
    public void AStepThatCannotEvenBeginEndsTheRound()
    {
        using var rig = new RigScene();
        Place(rig, Team.Local, DefenderLeft);
        var ended = 0;
        var step = rig.Master.AddActionKickoff(Team.Local, DefenderLeft, rig.Tester.Ball);
        // Only the action is swapped. The step stays in the queue, so its OnComplete can still be
        // counted when the action throws.
        step.Actions[0] = new ImpossibleAction();
        step.OnComplete += () => ended++;
        rig.Loop.Run(rig.Master.PlaySequenceAsync(CancellationToken.None));
        Assert.Equal(1, ended);
        Assert.Contains(rig.Errors, error => error.Contains("on purpose"));
    }

    [Fact]
    public void ACancelledRoundEndsQuietly()
    {
        using var rig = new RigScene();
        using var cancellation = new CancellationTokenSource();
        Place(rig, Team.Local, DefenderLeft);
        // Cancelling from the step's own OnStart makes sure that the round is already under way
        // when the token fires.
        rig.Master.AddActionKickoff(Team.Local, DefenderLeft, rig.Tester.Ball).OnStart += cancellation.Cancel;
        rig.Loop.Run(rig.Master.PlaySequenceAsync(cancellation.Token));
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void AKeeperWhoNeverEndsHisSaveHoldsUpNoCancelledRound()
    {
        using var rig = new RigScene();
        var keeper = Place(rig, Team.Opponent, GoalKeeper).AnimatorController;
        using var cancellation = new CancellationTokenSource();
        var ball = new BallController { Ball = rig.Tester.Ball };
        rig.Loop.Run(ball.Init([], keeper, rig.Master.PuppetLookup, CancellationToken.None));
        keeper.Animator.Enabled = false;
        // An active keeper with a stopped animator looks like one whose save goes on forever,
        // which is what Reset has to wait for.
        keeper.IsActive = true;
        var waiting = ball.Reset(cancellation.Token);
        // Proves that Reset really is waiting. Had it finished already, the cancellation below
        // would show nothing.
        rig.Loop.RunUntil(() => false, 1);
        Assert.False(waiting.IsCompleted);
        cancellation.Cancel();
        rig.Loop.RunUntil(() => waiting.IsCompleted, 1);
        // The wait must end as cancelled; a normal end or a fault would fail here, though both
        // count as completed.
        Assert.True(waiting.IsCanceled);
    }

    /// <summary>He was still on his way back from a duel.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APassWhoseReceiverComesTooLateGoesOn(bool passesOn)
    {
        using var rig = new RigScene();
        rig.Tester.SetupTest();
        var (passer, late, last) = (Add(DefenderLeft), Add(MidfielderLeft), Add(ForwardLeft));
        var ball = new BallController { Ball = rig.Tester.Ball };
        rig.Loop.Run(ball.Init([passer.Transform, late.Transform, last.Transform], null, rig.Master.PuppetLookup, CancellationToken.None));
        ball.RequestBall(passer);
        ball.ReleaseBall(passer);
        // The late one gives the ball away without ever having requested it. With or without this
        // call, the last one must become the owner.
        if (passesOn) ball.ReleaseBall(late);
        ball.RequestBall(last);
        Assert.Empty(rig.Errors);
        Assert.Same(last, ball.CurrentOwner?.Puppet);

        // Adds to the scene set up once above, whereas Place would set it up anew for each of the
        // three. The position's number serves as the id, which keeps the ids distinct.
        Puppet Add(FieldPosition position) =>
            rig.Master.AddPuppet((int)position, null, Team.Local, position, rig.Tester.GetNodeId(Team.Local, position), rig.Tester.OpponentGoal.Transform);
    }

    [Fact]
    public void AShotThatScoresFliesOnIntoTheNet()
    {
        using var rig = new RigScene();
        Place(rig, Team.Local, ForwardLeft);
        // Added directly, since Place would set up the scene again and would pass the opponents'
        // goal instead of the local one.
        rig.Master.AddPuppet(2, null, Team.Opponent, GoalKeeper, rig.Tester.GetNodeId(Team.Opponent, GoalKeeper), rig.Tester.LocalGoal.Transform);
        rig.Master.AddActionKickoff(Team.Local, ForwardLeft, rig.Tester.Ball);
        rig.Master.AddActionShoot(Team.Local, ForwardLeft, true, rig.Tester.OpponentGoal, ShootSideOption.Left);
        rig.Loop.Run(rig.Master.PlaySequenceAsync(CancellationToken.None), limit: 20);
        // Read when the round is over: a ball stopped short of the net lies below this range, one
        // that flew through it lies above.
        Assert.InRange(rig.Tester.Ball.Position.Z, 7.7f, 8.05f);
    }

    [Fact]
    public void WhoeverStandsInTheWayIsNotRunThrough()
    {
        using var rig = new RigScene();
        var (runner, bystander) = (Place(rig, Team.Local, DefenderCenter).Transform, Place(rig, Team.Opponent, ForwardCenter).Transform);
        rig.Master.AddActionKickoff(Team.Local, DefenderCenter, rig.Tester.Ball);
        var running = rig.Master.PlaySequenceAsync(CancellationToken.None);
        var (farthest, nearest) = (runner.Position.Z, float.MaxValue);
        // The condition also measures. It is evaluated while the loop runs, so the closest moment
        // on the way is caught and not just the distance at the end.
        rig.Loop.RunUntil(() =>
        {
            (farthest, nearest) = (MathF.Max(farthest, runner.Position.Z), MathF.Min(nearest, Vector3.Distance(runner.Position, bystander.Position)));
            return running.IsCompleted;
        });
        Assert.Empty(rig.Errors);
        // Without this check, a runner who stopped in front of the bystander could pass the
        // distance check below.
        Assert.True(farthest > bystander.Position.Z, "He has not come past him.");
        // Less than 0.5 would mean running through him, more than 1 too wide a detour.
        Assert.InRange(nearest, 0.5f, 1);
    }

    [Fact]
    public void TeammatesWhoMeetAreSeenSideBySide()
    {
        using var rig = new RigScene();
        // Both are in one team, so they get different ids.
        var (one, other) = (Place(rig, Team.Local, DefenderLeft, 1), Place(rig, Team.Local, DefenderCenter, 2));
        rig.Master.SetPuppetsPreparation(false);
        rig.Loop.RunUntil(() => false, 0.5);
        one.Transform.Position = other.Transform.Position + new Vector3(0.2f, 0, 0);
        rig.Loop.RunUntil(() => false, 1);
        Assert.Equal(0.2f, one.Transform.Position.X - other.Transform.Position.X, 0.01f);
        // The puppets themselves stay 0.2 apart, as set above. Only the bodies under StepAside
        // move, adding 0.5 to the gap: 0.2 + 0.5 = 0.7.
        Assert.Equal(0.7f, Body(one).Position.X - Body(other).Position.X, 0.01f);

        static Transform Body(Puppet puppet) => puppet.Owner.GetComponentInChildren<StepAside>()!.Transform;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoHasShownHowHeFeelsBreathesOnUntilTheNextOrder(bool isGlad)
    {
        using var rig = new RigScene();
        var controller = Place(rig, Team.Local, ForwardLeft).AnimatorController;
        rig.Master.SetPuppetsPreparation(false);
        if (isGlad) rig.Master.CelebratePuppet(Team.Local, ForwardLeft);
        else rig.Master.FailPuppet(Team.Local, ForwardLeft);
        var feeling = Animator.Hash(isGlad ? "Celebrate" : "Fail");
        Assert.True(rig.Loop.RunUntil(() => controller.Animator.IsInState(feeling), 1));
        // Leaving the state is awaited only after it was entered; otherwise the condition would be
        // true before the feeling had even begun.
        Assert.True(rig.Loop.RunUntil(() => !controller.Animator.IsInState(feeling), 20));
        Assert.True(rig.Loop.RunUntil(() => !controller.IsActive, 0.1));
        // A motion that begins again and again looks frozen.
        Assert.True(rig.Loop.RunUntil(() => controller.Animator.CurrentState.NormalizedTime > 1, 5));

        // The new order must take him out of his idle breathing almost at once, within 0.1.
        rig.Master.SetPuppetsPreparation(true);
        Assert.True(rig.Loop.RunUntil(() => controller.Animator.IsInState(Animator.Hash("Prepare")), 0.1));
    }

    [Fact]
    public void WhoCelebratesForgetsHowTiredHeIs()
    {
        using var rig = new RigScene();
        var controller = Place(rig, Team.Local, ForwardLeft).AnimatorController;
        rig.Master.SetPuppetsPreparation(false);
        controller.IsExhausted = true;
        // The tired layer has to reach full weight first, or finding it at zero later would prove
        // nothing.
        Assert.True(rig.Loop.RunUntil(() => TiredPose() >= 1, 2));
        rig.Master.CelebratePuppet(Team.Local, ForwardLeft);
        Assert.True(rig.Loop.RunUntil(() => controller.Animator.IsInState(Animator.Hash("Celebrate")), 1));
        // False means that the time ran out: in three seconds from the start of the celebration
        // the weight never rose above zero.
        Assert.False(rig.Loop.RunUntil(() => TiredPose() > 0, 3));

        float TiredPose() => controller.Animator.GetLayerWeight(1);
    }

    [Fact]
    public void AStepThatCannotBeIsRefusedAndChangesNothing()
    {
        using var rig = new RigScene();
        Place(rig, Team.Local, ForwardLeft);
        var master = rig.Master;
        // Here the passer is missing and in the next call the receiver. The two messages differ by
        // the word "was", which tells the cases apart.
        Assert.Equal("[Rigward] Puppet in position 'DefenderLeft' (Local) not found!", Refusal(() => master.AddActionPass(Team.Local, DefenderLeft, ForwardLeft)));
        Assert.Equal("[Rigward] Puppet in position 'DefenderLeft' (Local) was not found!", Refusal(() => master.AddActionPass(Team.Local, ForwardLeft, DefenderLeft)));
        Assert.Equal("[Rigward] Puppet in position 'ForwardRight' was not found!", Refusal(() => master.AddActionCelebrate(Team.Local, ForwardRight)));

        // Without a step the ball stays where it is.
        var place = rig.Tester.Ball.Position = new Vector3(1, 0.15f, 1);
        // Had a refused pass left a step behind, this call could have moved the ball to it.
        master.SetBallOwnership(Team.Local, ForwardLeft);
        Assert.Equal(place, rig.Tester.Ball.Position);
    }

    [Fact]
    public void PuppetsAreFoundByPositionAndByTheirIds()
    {
        using var rig = new RigScene();
        var puppet = Place(rig, Team.Opponent, ForwardRight);
        var lookup = rig.Master.PuppetLookup;
        Assert.Equal("Opponent:ForwardRight", puppet.ToString());
        Assert.True(lookup.TryGetPuppet(puppet.Transform.InstanceId, out var found) && found == puppet);
        var node = puppet.Transform.Parent!;
        // The node is the puppet's parent. Its id is known as a transform, as the check after the
        // removal shows, but must not pass for a puppet.
        Assert.False(lookup.TryGetPuppet(node.InstanceId, out _));

        rig.Master.RemovePuppet(Team.Opponent, ForwardRight);
        Assert.False(lookup.TryGetPuppet(Team.Opponent, ForwardRight, out _));
        Assert.True(lookup.TryGetTransform(node.InstanceId, out _));
        // Emptied first, so that the single puppet found below can only be the one added by hand.
        lookup.Clear();
        lookup.AddPuppet(puppet, Team.Opponent, ForwardRight);
        Assert.Same(puppet, Assert.Single(lookup.GetAllPuppets()));
    }

    /// <summary>
    /// Clears the nodes and sets up the scene before it adds the puppet, and asks for the node id
    /// only after that. Puppets of both teams get the opponents' goal as their target. A second
    /// call keeps the puppet of the first usable, as the tests with two puppets rely on.
    /// </summary>
    private static Puppet Place(RigScene rig, Team team, FieldPosition position, int id = 1)
    {
        rig.Master.ClearNodes();
        rig.Tester.SetupTest();
        return rig.Master.AddPuppet(id, null, team, position, rig.Tester.GetNodeId(team, position), rig.Tester.OpponentGoal.Transform);
    }

    /// <summary>
    /// Assert.Throws accepts exactly this exception type, not a derived one, and hands back the
    /// exception, so callers can compare its message.
    /// </summary>
    private static string Refusal(Action step) => Assert.Throws<InvalidOperationException>(step).Message;
}
