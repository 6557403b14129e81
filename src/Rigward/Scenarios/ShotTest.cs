/*
 * Plays one short round for each combination of shooter, side of the goal and team. TestAll goes
 * through the sets of positions, TestShots through sides and shooters, and TestShot builds and
 * plays the single round. The sealed tests choose only the first team, the order of the sets and
 * the two flags. Rounds are awaited one by one, because they share the ball, PuppetsMaster and the
 * puppet numbers 1 to 3.
 */
using Engine;
using static Rigward.FieldPosition;
using static Rigward.Team;

namespace Rigward;

/// <summary>Shots from everywhere, to every side of the goal.</summary>
public class ShotTest : RigwardTest
{
    private static readonly ShootSideOption[] Sides = [ShootSideOption.Left, ShootSideOption.Center, ShootSideOption.Right];

    /// <summary>
    /// Plays each shooter once per side: four shooters make twelve rounds. The side changes last,
    /// after all shooters have had their turn.
    /// </summary>
    protected async Task TestShots(Team side, FieldPosition[] shooters, bool opposition, bool goal)
    {
        foreach (var shootSide in Sides)
            foreach (var shooter in shooters) await TestShot(side, shooter, opposition ? GetDefenderPosition(shooter) : FieldPosition.None, goal, shootSide);
    }

    /// <summary>
    /// Both teams finish a set before the next begins. With Local first and two sets the order is
    /// Local, Opponent, Local, Opponent.
    /// </summary>
    protected async Task TestAll(RunActionTester runner, Team first, FieldPosition[][] shooters, bool opposition, bool goal)
    {
        runner.TearDownTest();
        foreach (var set in shooters)
            foreach (var side in (Team[])[first, first.OtherSide()]) await TestShots(side, set, opposition, goal);
    }

    /// <summary>
    /// The defender stands on the flank opposite in name to the attacker's, and a central
    /// midfielder meets DefenderRight. A position not listed gives None, and so a round without a
    /// defender even when opposition is asked for.
    /// </summary>
    private static FieldPosition GetDefenderPosition(FieldPosition attacker) => attacker switch
    {
        DefenderLeft or MidfielderLeft or MidfielderCenter or ForwardLeft => DefenderRight,
        DefenderRight or MidfielderRight or ForwardRight => DefenderLeft,
        _ => FieldPosition.None,
    };

    private Task TestShot(Team side, FieldPosition shooter, FieldPosition defender, bool goal, ShootSideOption shootSide)
    {
        Log.Info($"[Tests] TestShot {side}:{shooter} avoiding {defender}. Goal: {goal}");
        return Play(() =>
        {
            Place(1, side, shooter);
            Place(2, side.OtherSide(), GoalKeeper);
            // None leaves only the shooter and the goalkeeper; otherwise the defender is placed
            // first, so that the dodge has somebody to name.
            if (defender != FieldPosition.None)
            {
                Place(3, side.OtherSide(), defender);
                PuppetsMaster.AddActionDodge(side, shooter, defender, GetGoal(side));
            }
            BallMover.Center();
            PuppetsMaster.AddActionKickoff(side, shooter, Ball);
            PuppetsMaster.AddActionShoot(side, shooter, goal, GetGoalBox(side), shootSide);
        }, before: 0.1, after: 1.5);
    }
}

public sealed class ShotWithGoalWithOppositionTest : ShotTest
{
    public override Task RunTest(RunActionTester runner) => TestAll(runner, Local, [forwardPositions, middlePositions, defendPositions], opposition: true, goal: true);
}

/// <summary>
/// Opposition is off, so each shooter's defender is None and no third puppet is placed.
/// </summary>
public sealed class ShotWithGoalWithoutOppositionTest : ShotTest
{
    public override Task RunTest(RunActionTester runner) => TestAll(runner, Opponent, [forwardPositions, middlePositions, defendPositions], opposition: false, goal: true);
}

public sealed class ShotWithoutGoalWithOppositionTest : ShotTest
{
    public override Task RunTest(RunActionTester runner) => TestAll(runner, Local, [middlePositions, forwardPositions, defendPositions], opposition: false, goal: true);
}

public sealed class ShotWithoutGoalWithoutOppositionTest : ShotTest
{
    public override Task RunTest(RunActionTester runner) => TestAll(runner, Opponent, [middlePositions, forwardPositions, defendPositions], opposition: false, goal: false);
}
