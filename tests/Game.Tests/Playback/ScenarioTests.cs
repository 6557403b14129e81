/*
 * Plays whole rounds on a RigScene and compares the animation moments it recorded with the
 * expected ones, in order and number. Scripted rounds come from classes named in Rounds, random
 * ones from RandomRound, which knows its own expected moments.
 */
using Engine;
using Rigward;

namespace Game.Tests.Playback;

public class ScenarioTests
{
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
        // The name is looked up in the Rigward namespace of that assembly, and the class needs a
        // constructor without parameters.
        rig.Loop.Run(rig.Tester.RunTest((RigwardTest)Activator.CreateInstance(typeof(RigwardTest).Assembly.GetType($"Rigward.{scenario}")!)!), limit: 100);
        Assert.Empty(rig.Errors);
        Assert.Equal(expected, rig.Moments);
    }

    [Fact]
    public void FiftyRandomRoundsEndByTheirMotionsAndTellOfEachMomentOnce()
    {
        using var rig = new RigScene();
        for (var seed = 0; seed < 50; seed++)
        {
            // One rig serves all fifty rounds, so the moments of the last one must go first, and
            // each setup is paired with a teardown.
            rig.Moments.Clear();
            rig.Tester.SetupTest();
            // The round's number is its seed, so a failure message names the seed that replays it.
            var round = new RandomRound(rig.Master, rig.Tester, new Random(seed));
            round.Build();
            rig.Loop.Run(rig.Master.PlaySequenceAsync(CancellationToken.None), limit: 100);
            rig.Tester.TearDownTest();
            Assert.True(rig.Errors.Count == 0, $"Round {seed}: {string.Join("; ", rig.Errors)} after {string.Join(", ", rig.Moments)}");
            Assert.True(round.Expected.SequenceEqual(rig.Moments), $"Round {seed}: {string.Join(", ", rig.Moments)}, not {string.Join(", ", round.Expected)}");
        }
    }
}
