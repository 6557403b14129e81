/*
 * Three rows of scripted rounds about moving to the ball and passing it. Each RunTest tears down
 * what the runner set up, then gives Play one build method per case; Play calls it on a fresh
 * pitch, runs the steps and cleans up. In the build methods puppets are placed before the steps
 * that name them, as most of those steps require registered puppets. The ids 1 to 3 differ because
 * AddPuppet removes a former puppet of the same side and id.
 */
using System.Numerics;
using static Rigward.FieldPosition;
using static Rigward.Team;

namespace Rigward;

/// <summary>
/// Plays 2×3 + 3×2 + 2×2 = 16 passes a side, 32 in all.
/// </summary>
public sealed class AllPassesTest : RigwardTest
{
    public override async Task RunTest(RunActionTester runner)
    {
        runner.TearDownTest();
        foreach (var side in (Team[])[Local, Opponent])
        {
            await TestPasses(side, defendPositions, middlePositions);
            await TestPasses(side, middlePositions, forwardPositions);
            await TestPasses(side, defendPositions, forwardPositions);
        }
    }

    private async Task TestPasses(Team side, FieldPosition[] passers, FieldPosition[] receivers)
    {
        foreach (var passer in passers)
            foreach (var receiver in receivers) await Play(() => TestPass(side, passer, receiver));
    }

    private void TestPass(Team side, FieldPosition passer, FieldPosition receiver)
    {
        Place(1, side, passer);
        Place(2, side, receiver);
        // The passers used here are all in the table, so each gets a defender: DefenderLeft, for
        // one, meets ForwardRight. The goalkeeper has no entry.
        var defender = oppositionPositions.GetValueOrDefault(passer);
        if (defender != FieldPosition.None)
        {
            Place(3, side.OtherSide(), defender);
            PuppetsMaster.AddActionDodge(side, passer, defender, GetGoal(side));
        }
        PutBallOnCentreSpot();
        // The target is the ball's own transform, not a copy of its position.
        PuppetsMaster.AddActionKickoff(side, passer, Ball);
        PuppetsMaster.AddActionPass(side, passer, receiver);
    }
}

/// <summary>The goalkeeper throws the ball into space; a teammate runs to it and shoots.</summary>
public sealed class GoalkeeperPassesTest : RigwardTest
{
    public override async Task RunTest(RunActionTester runner)
    {
        runner.TearDownTest();
        foreach (var side in (Team[])[Local, Opponent])
            foreach (var receivers in (FieldPosition[][])[defendPositions, middlePositions, defendPositions])
                foreach (var receiver in receivers) await Play(() => TestPass(side, receiver), before: 0.1, after: 0.5);
    }

    private void TestPass(Team side, FieldPosition receiver)
    {
        Place(1, side, GoalKeeper);
        Place(2, side, receiver);
        Place(3, side.OtherSide(), GoalKeeper);
        // The point is the same as the centre spot in PutBallOnCentreSpot; the lookup makes an
        // object there for the pass to aim at.
        PuppetsMaster.AddActionPass(side, GoalKeeper, new Vector3(0, 0.1f, 0));
        PuppetsMaster.AddActionKickoff(side, receiver, Ball);
        PuppetsMaster.AddActionShoot(side, receiver, false, GetGoalBox(side), ShootSideOption.Left);
        // Last, because the ball goes to the goalkeeper only once the sequence has steps.
        PuppetsMaster.SetBallOwnership(side, GoalKeeper);
    }
}

/// <summary>
/// Sends one player at a time to the ball on the centre spot: seven positions for two sides make 14
/// cases.
/// </summary>
public sealed class RunningTestSuite : RigwardTest
{
    public override async Task RunTest(RunActionTester runner)
    {
        runner.TearDownTest();
        foreach (var runners in (FieldPosition[][])[middlePositions, forwardPositions, defendPositions])
            foreach (var side in (Team[])[Local, Opponent])
                foreach (var position in runners) await Play(() => TestRunning(side, position), before: 0.1, after: 1);
    }

    private void TestRunning(Team side, FieldPosition position)
    {
        Place(1, side, position);
        PutBallOnCentreSpot();
        PuppetsMaster.AddActionKickoff(side, position, Ball);
    }
}
