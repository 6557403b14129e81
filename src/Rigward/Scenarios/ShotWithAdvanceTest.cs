/*
 * Plays a round for each way from a defending or middle position, through a middle one, to a
 * forward one, with a shot to each side at its end. A single puppet runs both legs and shoots,
 * against a goalkeeper only. GetNode turns positions into the transforms that the runs need.
 */
using Engine;
using static Rigward.FieldPosition;

namespace Rigward;

/// <summary>Runs across the pitch with the ball before each shot.</summary>
public sealed class ShotWithAdvanceTest : RigwardTest
{
    public override async Task RunTest(RunActionTester runner)
    {
        runner.TearDownTest();
        // The loops multiply: sets of three positions each would give 2 x 3 x 3 x 3 x 3 = 162
        // rounds, so one more position costs much time.
        foreach (var shooters in (FieldPosition[][])[defendPositions, middlePositions])
            foreach (var shootSide in (ShootSideOption[])[ShootSideOption.Left, ShootSideOption.Center, ShootSideOption.Right])
                foreach (var shooter in shooters)
                    foreach (var through in middlePositions)
                        foreach (var to in forwardPositions) await TestShot(Team.Opponent, shooter, through, to, shootSide);
    }

    private Task TestShot(Team side, FieldPosition from, FieldPosition through, FieldPosition to, ShootSideOption shootSide)
    {
        Log.Info($"[Test] TestShot from {from} through {through} to shoot to {shootSide}");
        return Play(() =>
        {
            Place(1, side, from);
            Place(2, side.OtherSide(), GoalKeeper);
            BallMover.Center();
            PuppetsMaster.AddActionKickoff(side, from, Ball);
            PuppetsMaster.AddActionRun(side, from, GetNode(side, through));
            PuppetsMaster.AddActionRun(side, from, GetNode(side, to));
            // He is still named by the position where he began, although he shoots from the last
            // node.
            PuppetsMaster.AddActionShoot(side, from, true, GetGoalBox(side), shootSide);
        }, before: 0.1, after: 1.5);
    }

    private Transform GetNode(Team side, FieldPosition position)
    {
        // Nodes count from 0 and positions from 1: value 1 takes node 0, and a value of 0 would
        // fail with index -1.
        var node = PuppetsMaster.GetTeamNodes(side)[(int)position - 1];
        // Running states find their target by id in a PuppetLookup; a node that is not registered
        // there could not be run to.
        PuppetsMaster.PuppetLookup.AddTransform(node);
        return node;
    }
}
