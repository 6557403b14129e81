/*
 * Base for scripted rounds: it offers groups of positions, shortcuts to the runner's objects and
 * helpers to build and play a case. The runner calls Setup, then RunTest, then Dispose; the
 * shortcuts read RunActionTester and so work only after Setup. A subclass overrides RunTest and
 * calls Play for each case, with a method that places puppets and adds steps.
 */
using Engine;
using static Rigward.FieldPosition;

namespace Rigward;

/// <summary>A row of scripted rounds to look at. None checks anything: it is over when its last case has played.</summary>
public class RigwardTest : DataAsset
{
    protected static readonly FieldPosition[] defendPositions = [DefenderLeft, DefenderRight];
    protected static readonly FieldPosition[] middlePositions = [MidfielderLeft, MidfielderCenter, MidfielderRight];
    protected static readonly FieldPosition[] forwardPositions = [ForwardLeft, ForwardRight];

    /// <summary>Who faces whom.</summary>
    protected static readonly Dictionary<FieldPosition, FieldPosition> oppositionPositions = new()
    {
        [DefenderLeft] = ForwardRight, [DefenderRight] = ForwardLeft,
        [MidfielderLeft] = MidfielderRight, [MidfielderCenter] = MidfielderCenter, [MidfielderRight] = MidfielderLeft,
        [ForwardLeft] = DefenderRight, [ForwardRight] = DefenderLeft,
    };

    public RunActionTester RunActionTester { get; private set; } = null!;

    protected PuppetsMaster PuppetsMaster => RunActionTester.PuppetsMaster;
    protected Transform Ball => RunActionTester.Ball;
    protected IPuppetBallMover BallMover => RunActionTester.BallMover;
    protected BoxCollider LocalGoal => RunActionTester.LocalGoal;
    protected BoxCollider OpponentGoal => RunActionTester.OpponentGoal;
    /// <summary>
    /// Belongs to the runner, so destroying it cancels a round that is being played.
    /// </summary>
    protected CancellationToken CancellationToken => RunActionTester.DestroyedToken;

    public virtual void Setup(RunActionTester runner) => RunActionTester = runner;

    public virtual Task RunTest(RunActionTester runner) => Task.CompletedTask;

    public virtual void Dispose() { }

    /// <summary>The goal that the side attacks.</summary>
    protected Transform GetGoal(Team team) => GetGoalBox(team).Transform;

    /// <summary>
    /// Local attacks OpponentGoal; any other side gets LocalGoal.
    /// </summary>
    protected BoxCollider GetGoalBox(Team team) => team == Team.Local ? OpponentGoal : LocalGoal;

    /// <summary>
    /// Passes no model, so AddPuppet takes the puppet at that position or copies the template.
    /// Needs the nodes that SetupTest numbers, so call it from within the build method given to
    /// Play.
    /// </summary>
    protected void Place(int id, Team team, FieldPosition position) =>
        PuppetsMaster.AddPuppet(id, null, team, position, RunActionTester.GetNodeId(team, position), GetGoal(team));

    protected void PutBallOnCentreSpot() => Ball.Position = new System.Numerics.Vector3(0, 0.1f, 0);

    /// <summary>Plays one case on an empty pitch.</summary>
    protected async Task Play(Action build, double before = 0, double after = 2)
    {
        RunActionTester.SetupTest();
        // Runs after SetupTest and not before, since Place needs the nodes and the lookup needs
        // the ball.
        build();
        if (before > 0) await Wait.Seconds(before);
        // A failed step only ends the round early and does not throw, so the pitch is still
        // cleared and the next case can follow.
        await PuppetsMaster.PlaySequenceAsync(CancellationToken);
        await Wait.Seconds(after);
        RunActionTester.TearDownTest();
    }
}
