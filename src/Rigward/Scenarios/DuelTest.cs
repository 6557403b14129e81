/*
 * Runs one duel after another on the same pitch, for pairs of defenders, midfielders and forwards;
 * goalkeepers take no part. RunTest goes through the pairings for both sides, PlayAll crosses two
 * groups of positions, and a subclass builds the single duel in PlayCase. That makes 9 + 6 + 6 + 4
 * + 4 + 4 = 33 duels a side, 66 in all.
 */
using static Rigward.Team;

namespace Rigward;

/// <summary>Lets everybody meet everybody, for both sides.</summary>
public abstract class DuelTest : RigwardTest
{
    public override async Task RunTest(RunActionTester runner)
    {
        // The runner has already numbered the nodes; without clearing them, the first Play would
        // add node 0 again and throw.
        runner.TearDownTest();
        foreach (var side in (Team[])[Local, Opponent])
        {
            await PlayAll(side, middlePositions, middlePositions);
            await PlayAll(side, middlePositions, defendPositions);
            await PlayAll(side, forwardPositions, middlePositions);
            await PlayAll(side, forwardPositions, defendPositions);
            await PlayAll(side, defendPositions, defendPositions);
            await PlayAll(side, forwardPositions, forwardPositions);
        }
    }

    protected abstract Task PlayCase(Team side, FieldPosition actor, FieldPosition other);

    private async Task PlayAll(Team side, FieldPosition[] actors, FieldPosition[] others)
    {
        foreach (var actor in actors)
            foreach (var other in others) await PlayCase(side, actor, other);
    }
}

public sealed class AllDodgeTest : DuelTest
{
    protected override Task PlayCase(Team side, FieldPosition attacker, FieldPosition defender) => Play(() =>
    {
        Place(1, side, attacker);
        Place(2, side.OtherSide(), defender);
        // Place has to come first, because AddActionDodge throws if the attacker is not
        // registered.
        PuppetsMaster.AddActionDodge(side, attacker, defender, GetGoal(side.OtherSide()));
        PuppetsMaster.SetBallOwnership(side.OtherSide(), defender);
    });
}

public sealed class AllStealsTest : DuelTest
{
    protected override Task PlayCase(Team side, FieldPosition stealer, FieldPosition victim) => Play(() =>
    {
        Place(1, side.OtherSide(), victim);
        Place(2, side, stealer);
        PuppetsMaster.AddActionSteal(side, stealer, victim, true);
        // Comes after the step has been added, since SetBallOwnership does nothing while the
        // sequence is empty.
        PuppetsMaster.SetBallOwnership(side.OtherSide(), victim);
    });
}
