/*
 * Runs the serialized tests in turn and prepares the pitch for them. RunTest wraps a scenario in
 * SetupTest and TearDownTest, and RigwardTest.Play calls the same pair around every case. The two
 * must alternate, because SetupTest numbers the nodes through PuppetsMaster.AddNode, which refuses
 * a number that is taken. GetNodeId must count just as InitNodes does.
 */
using Engine;

namespace Rigward;

/// <summary>Plays scenarios, one after the other.</summary>
[Requires(typeof(PuppetsMaster))]
public sealed class RunActionTester : Component
{
    private static readonly FieldPosition[] Positions = [.. Enum.GetValues<FieldPosition>().Where(position => position != FieldPosition.None)];

    [Serialized] private List<Transform> localTeamNodes = [], opponentTeamNodes = [];
    [Serialized] private bool repeat;
    [Serialized] private RigwardTest[] tests = [];

    [Serialized] public BoxCollider LocalGoal { get; private set; } = null!;
    [Serialized] public BoxCollider OpponentGoal { get; private set; } = null!;
    [Serialized] public Transform Ball { get; private set; } = null!;
    [Serialized] public IPuppetBallMover BallMover { get; private set; } = null!;

    public PuppetsMaster PuppetsMaster { get; private set; } = null!;

    /// <summary>Raised when a scenario begins.</summary>
    public event Action<RigwardTest>? Began;

    public async Task RunTest(RigwardTest test)
    {
        Began?.Invoke(test);
        SetupTest();
        // Has to come before RunTest, as the test reaches the pitch and the ball through the
        // runner stored here.
        test.Setup(this);
        await test.RunTest(this);
        test.Dispose();
        TearDownTest();
    }

    public void SetupTest()
    {
        // Done again for each case, because PuppetsMaster.Reset empties the lookup and with it the
        // ball's entry.
        PuppetsMaster.Init();
        PuppetsMaster.PuppetLookup.AddTransform(Transform);
        InitNodes();
    }

    public void TearDownTest()
    {
        // Comes before the players are destroyed, as it stops and resets the animators of the
        // puppets still registered.
        PuppetsMaster.Reset();
        foreach (var node in localTeamNodes.Concat(opponentTeamNodes)) RemovePlayers(node);
        PuppetsMaster.Clear();
        PuppetsMaster.ClearNodes();
    }

    public void InitNodes()
    {
        var id = 0;
        // Local nodes get the numbers from 0, the opponents' go on from there: with eight a side,
        // 0 to 7 and 8 to 15.
        foreach (var node in localTeamNodes.Concat(opponentTeamNodes)) PuppetsMaster.AddNode(id++, node);
    }

    /// <summary>Whatever else stands there goes, too.</summary>
    public void RemovePlayers(Transform node)
    {
        // Works on a copy, because destroying a child changes the list of children.
        foreach (var child in node.Owner.Children.ToArray())
        {
            // During TearDownTest the lookup is already empty, so this finds nobody; it matters
            // when RemovePlayers is called by itself.
            if (child.GetComponent<Puppet>() is { } puppet) PuppetsMaster.RemovePuppet(puppet.Team, puppet.FieldPosition);
            child.DestroyNow();
        }
    }

    /// <summary>Nodes are listed by position, from the goalkeeper to the right forward; the opponents' follow.</summary>
    public int GetNodeId(Team team, FieldPosition position) => Array.IndexOf(Positions, position) + (team == Team.Local ? 0 : localTeamNodes.Count);

    protected override void OnCreated() => PuppetsMaster = GetComponent<PuppetsMaster>()!;

    protected override void OnStarted() => RunAllAsync().Forget();

    private async Task RunAllAsync()
    {
        // With no tests, repeating would only wait for ever.
        if (tests.Length == 0) return;
        do
        {
            foreach (var test in tests) await RunTest(test);
            if (repeat) await Wait.Seconds(0.5);
        }
        while (repeat && !IsDestroyed);
    }
}
