/*
 * Plays two fixed rounds. Each test places its puppets, queues actions on PuppetsMaster in the
 * order in which they follow one another, and returns the task of PlaySequenceAsync as its own
 * result. Actions name a puppet by team and position, not by the number given to Place, so whoever
 * an action mentions has to be among those placed.
 */
using static Rigward.FieldPosition;
using static Rigward.Team;

namespace Rigward;

public sealed class PassOnTheMoveTest : RigwardTest
{
    public override Task RunTest(RunActionTester runner)
    {
        Place(1, Local, GoalKeeper);
        Place(2, Opponent, GoalKeeper);
        Place(4, Local, DefenderLeft);
        Place(7, Local, ForwardRight);
        Place(8, Opponent, MidfielderCenter);
        PutBallOnCentreSpot();
        PuppetsMaster.AddActionKickoff(Opponent, MidfielderCenter, Ball);
        // The action's team is the runner's; the bare position is the defender's, here the Local
        // ForwardRight placed above.
        PuppetsMaster.AddActionDodge(Opponent, MidfielderCenter, ForwardRight, LocalGoal.Transform);
        // Possession has to follow from action to action: DefenderLeft takes the ball here, and is
        // therefore the one who passes next.
        PuppetsMaster.AddActionSteal(Local, DefenderLeft, MidfielderCenter, true);
        PuppetsMaster.AddActionPass(Local, DefenderLeft, ForwardRight);
        PuppetsMaster.AddActionShoot(Local, ForwardRight, false, OpponentGoal, ShootSideOption.Center);
        return PuppetsMaster.PlaySequenceAsync(CancellationToken);
    }
}

public sealed class Round1Test : RigwardTest
{
    public override Task RunTest(RunActionTester runner)
    {
        (Team, FieldPosition)[] players =
        [
            (Local, GoalKeeper), (Opponent, GoalKeeper), (Local, MidfielderLeft), (Local, MidfielderCenter), (Local, DefenderRight), (Local, DefenderLeft),
            (Local, ForwardLeft), (Opponent, MidfielderCenter), (Opponent, DefenderLeft), (Opponent, DefenderRight), (Opponent, ForwardLeft),
        ];
        // Numbers follow the order of the array, from 1 for the Local goalkeeper to 11 for the
        // Opponent's ForwardLeft.
        for (var i = 0; i < players.Length; i++) Place(i + 1, players[i].Item1, players[i].Item2);
        PuppetsMaster.AddActionKickoff(Opponent, MidfielderCenter, Ball);
        // Both positions read alike but mean two puppets: Local's MidfielderCenter takes the ball
        // from the Opponent's, who has just kicked off.
        PuppetsMaster.AddActionSteal(Local, MidfielderCenter, MidfielderCenter, true);
        PuppetsMaster.AddActionSteal(Opponent, DefenderLeft, MidfielderCenter, true);
        PuppetsMaster.AddActionPass(Opponent, DefenderLeft, ForwardLeft);
        PuppetsMaster.AddActionSteal(Local, DefenderRight, ForwardLeft, true);
        PuppetsMaster.AddActionPass(Local, DefenderRight, MidfielderLeft);
        PuppetsMaster.AddActionSteal(Opponent, DefenderLeft, MidfielderLeft, true);
        PuppetsMaster.AddActionSteal(Local, DefenderRight, DefenderLeft, true);
        PuppetsMaster.AddActionShoot(Local, DefenderRight, false, OpponentGoal, ShootSideOption.Center);
        PuppetsMaster.SetBallOwnership(Opponent, MidfielderCenter);
        PuppetsMaster.SetBallOwnership(Opponent, MidfielderCenter);
        return PuppetsMaster.PlaySequenceAsync(CancellationToken);
    }
}
