/*
 * Plays each sealed scenario of the test assembly and then a thousand random rounds, and prints
 * how much play fitted into how much real time. Play gives each entry a fresh scene, but the
 * random rounds share one, so every round is set up and torn down on its own.
 */
using System.Diagnostics;
using Rigward;

namespace Bench.Match;

/// <summary>Every scenario and a thousand random rounds, as fast as they go. Prints what did not end by its motions.</summary>
internal sealed class PlaybackBenchmark : IBenchmark
{
    private const int Rounds = 1000;

    public void Run(Measure measure)
    {
        foreach (var type in typeof(RigwardTest).Assembly.GetTypes().Where(type => type.IsSealed && type.IsAssignableTo(typeof(RigwardTest))))
            Play(type.Name, rig => rig.Loop.Run(rig.Tester.RunTest((RigwardTest)Activator.CreateInstance(type)!), limit: 5000));
        Play($"{Rounds} random rounds", rig =>
        {
            // The seed is all that varies, so a round that is printed can be built again from its
            // number.
            for (var seed = 0; seed < Rounds; seed++)
            {
                // What the last round left here would be compared with this round's expectation.
                rig.Moments.Clear();
                rig.Tester.SetupTest();
                var round = new RandomRound(rig.Master, rig.Tester, new Random(seed));
                round.Build();
                rig.Loop.Run(rig.Master.PlaySequenceAsync(CancellationToken.None), limit: 200);
                rig.Tester.TearDownTest();
                if (!round.Expected.SequenceEqual(rig.Moments)) Console.WriteLine($"  round {seed}: {string.Join(", ", rig.Moments)}, not {string.Join(", ", round.Expected)}");
            }
        });
    }

    private static void Play(string name, Action<RigScene> play)
    {
        using var rig = new RigScene();
        var (start, game) = (Stopwatch.GetTimestamp(), rig.Loop.Clock.Now);
        play(rig);
        Console.WriteLine($"{name,-48} {rig.Loop.Clock.Now - game,8:0} s of play in {Stopwatch.GetElapsedTime(start).TotalSeconds,5:0.0} s, {rig.Errors.Count} errors");
        // The count above includes repeated errors; here each text comes once, and at most five of
        // them.
        foreach (var error in rig.Errors.Distinct().Take(5)) Console.WriteLine("  " + error);
    }
}
