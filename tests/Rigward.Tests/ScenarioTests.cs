/*
 * Plays whole rounds, scripted, random or brought by a scene, and compares what happened with what
 * should have: the moments the rig recorded, its errors, or the positions of ball and players.
 * Random rounds come from RandomRound, which builds its steps from a seeded Random and keeps the
 * moments it expects. Its seed decides the steps, while the loop's Chance is a separate source of
 * randomness during play, which Film varies on its own.
 */
using System.Numerics;
using Engine;
using Rigward;

namespace Rigward.Tests;

public class ScenarioTests
{
    /// <summary>
    /// Each row pairs the name of a scenario class with its moments in order. A change to a
    /// scenario's steps has to be repeated here.
    /// </summary>
    public static TheoryData<string, AnimationEvent[]> Rounds => new()
    {
        { nameof(PassOnTheMoveTest), [AnimationEvent.Dodge, AnimationEvent.Steal, AnimationEvent.Pass, AnimationEvent.RunToShoot, AnimationEvent.Shoot, AnimationEvent.Save] },
        {
            nameof(Round1Test),
            [
                AnimationEvent.Steal, AnimationEvent.Steal, AnimationEvent.Pass, AnimationEvent.Steal, AnimationEvent.Pass, AnimationEvent.Steal, AnimationEvent.Steal,
                AnimationEvent.RunToShoot, AnimationEvent.Shoot, AnimationEvent.Save,
            ]
        },
    };

    [Theory]
    [MemberData(nameof(Rounds))]
    public void AScriptedRoundEndsByItsMotions(string scenario, AnimationEvent[] expected)
    {
        using var rig = new RigScene();
        // The name carries no namespace, so "Round1Test" is looked up as "Rigward.Round1Test". The
        // class must live there and have a public constructor without parameters.
        rig.Loop.Run(rig.Tester.RunTest((RigwardTest)Activator.CreateInstance(typeof(RigwardTest).Assembly.GetType($"Rigward.{scenario}")!)!), limit: 100);
        Assert.Empty(rig.Errors);
        Assert.Equal(expected, rig.Moments);
    }

    [Fact]
    public void TheSameChanceReplaysARoundToTheLastStep()
    {
        var first = Film(seed: 7);
        Assert.Equal(first, Film(seed: 7));
        // Another seed must change the film, or the equality above would hold even if chance
        // played no part.
        Assert.NotEqual(first, Film(seed: 8));
    }

    [Fact]
    public void FiftyRandomRoundsEndByTheirMotionsAndTellOfEachMomentOnce()
    {
        using var rig = new RigScene();
        for (var seed = 0; seed < 50; seed++)
        {
            // One rig serves all fifty rounds, so the moments of the round before have to go.
            // Errors are not cleared, since the first one already fails the test.
            rig.Moments.Clear();
            rig.Tester.SetupTest();
            var round = new RandomRound(rig.Master, rig.Tester, new Random(seed));
            round.Build();
            rig.Loop.Run(rig.Master.PlaySequenceAsync(CancellationToken.None), limit: 100);
            rig.Tester.TearDownTest();
            Assert.True(rig.Errors.Count == 0, $"Round {seed}: {string.Join("; ", rig.Errors)} after {string.Join(", ", rig.Moments)}");
            Assert.True(round.Expected.SequenceEqual(rig.Moments), $"Round {seed}: {string.Join(", ", rig.Moments)}, not {string.Join(", ", round.Expected)}");
        }
    }

    [Fact]
    public void WhoeverLosesTheBallFallsBesideTheOther()
    {
        using var rig = new RigScene();
        // Stays at this value if no steal is ever measured, and the range check at the end then
        // fails too.
        var nearest = float.MaxValue;
        rig.Master.OnEventUpdate += (puppet, moment) =>
        {
            // Started without being awaited, so the round plays on while the measurement waits.
            if (moment is AnimationEvent.Steal) MeasureAsync(puppet).Forget();
        };
        rig.Loop.Run(rig.Tester.RunTest(new AllStealsTest()), limit: 5000);
        Assert.InRange(nearest, 0.55f, 2);

        async Task MeasureAsync(Puppet puppet)
        {
            // Gives the loser half a second to fall before the distances are taken.
            await Wait.Seconds(0.5);
            foreach (var other in PuppetLookup.Instance.GetAllPuppets())
                if (other != puppet) nearest = MathF.Min(nearest, Vector3.Distance(puppet.Transform.Position, other.Transform.Position));
        }
    }

    /// <summary>Players leave while somebody runs, duels or shoots.</summary>
    [Fact]
    public void ARoundEndsQuietlyWheneverItIsCutShort()
    {
        using var rig = new RigScene();
        for (var seed = 0; seed < 50; seed++)
        {
            rig.Tester.SetupTest();
            new RandomRound(rig.Master, rig.Tester, new Random(seed)).Build();
            using var cancellation = new CancellationTokenSource();
            var round = rig.Master.PlaySequenceAsync(cancellation.Token);
            // Each round is cut a tenth later than the one before, from 1 up to 1 + 49 * 0.1 =
            // 5.9, to hit different moments of play.
            rig.Loop.RunUntil(() => false, 1 + seed * 0.1);
            cancellation.Cancel();
            // Leaves time for the round to end and for late errors to show up.
            rig.Loop.RunUntil(() => false, 3);
            Assert.True(round.IsCompleted);
            rig.Tester.TearDownTest();
            Assert.True(rig.Errors.Count == 0, $"Round {seed}: {string.Join("; ", rig.Errors)}");
        }
    }

    [Fact]
    public void ASceneMayBringARoundOfItsOwn()
    {
        using var loop = new GameLoop();
        loop.Run(loop.Scenes.LoadAsync("round", LoadMode.Single));
        var lookup = PuppetLookup.Instance;
        // The steps before lead the ball to whom he takes it from.
        Assert.True(loop.RunUntil(() => lookup.GetPuppetByPosition(Team.Opponent, FieldPosition.MidfielderLeft) is { AnimatorController.HasBall: true }, 30));
        // The lookup is a shared instance, so this round's puppets are taken out of it before the
        // test ends.
        lookup.Clear();
    }

    [Fact]
    public void FootballersAreSentToPlacesOnThePitchOnly()
    {
        using var rig = new RigScene();
        var (place, input) = (rig.Loop.Scenes.FindFirst<RunFocusTester>()!.Transform, rig.Loop.Input);
        // The second click lies off the pitch and must change nothing, which is why both are
        // checked against the first place.
        foreach (var clicked in (Vector3[])[new(2, 0, 1), new(9, 0, 1)])
        {
            input.SetPointer(Camera.Main!.WorldToWindow(clicked), true);
            rig.Loop.Step();
            // Releases the button, so that the next click counts as a new press.
            input.SetPointer(input.Pointer, false);
            Assert.True(Vector3.Distance(new Vector3(2, 0, 1), place.Position) < 0.1f, $"{clicked} leads to {place.Position}.");
        }
    }

    /// <summary>Where ball and footballers are in each frame of one round.</summary>
    private static List<Vector3> Film(int seed)
    {
        using var rig = new RigScene();
        // Only this seed differs between films; the steps below are always built from seed 2.
        rig.Loop.Chance = new Random(seed);
        rig.Tester.SetupTest();
        new RandomRound(rig.Master, rig.Tester, new Random(2)).Build();
        // Collected after Build, when the puppets exist. The fixed order, ball first, lets two
        // films be compared entry by entry.
        Transform[] actors = [rig.Tester.Ball.Transform, .. rig.Loop.Scenes.FindAll<Puppet>().Select(puppet => puppet.Transform)];
        var places = new List<Vector3>();
        var round = rig.Master.PlaySequenceAsync(CancellationToken.None);
        while (!round.IsCompleted)
        {
            rig.Loop.Step();
            places.AddRange(actors.Select(actor => actor.Position));
        }
        return places;
    }
}
