/*
 * Plays whole matches one after the other until 1000 rounds are done, and checks after each round
 * that the score on show is the match's own. Each seed opens a new stage, while the totals run on
 * across all stages. Only the playback is measured, not the preparation.
 */
using Game.Match.Modes;
using Game.Match.Playback;

namespace Bench.Match;

/// <summary>A thousand rounds in a row, as servers send them and matches show them. Prints what did not end by its motions or with its own score.</summary>
internal sealed class RoundBenchmark : IBenchmark
{
    private const int Rounds = 1000;

    public void Run(Measure measure)
    {
        var (rounds, seconds, longest, faults, bytes, frames) = (0, 0.0, 0.0, 0, 0L, 0L);
        var start = TimeProvider.System.GetTimestamp();
        for (var seed = 1; rounds < Rounds; seed++)
        {
            // The first number runs from 1 to 7: seed 1 gives 2, seed 6 gives 7 and seed 7 gives
            // 1.
            using var stage = new MatchStage(seed % 7 + 1, (ulong)seed);
            for (; !stage.Match.IsOver && rounds < Rounds; rounds++)
            {
                stage.Prepare();
                // Taken after Prepare, so that its time and errors do not count for the round. The
                // stage gathers errors over the whole match, so the old count tells which ones are
                // new.
                var (began, errors) = (stage.Loop.Clock.Now, stage.Errors.Count);
                var (frame, allocated) = (stage.Loop.Clock.Frame, GC.GetAllocatedBytesForCurrentThread());
                stage.Loop.Run(RoundEventManager.Instance!.HandleLastReceivedRoundEvents(), limit: 200);
                (frames, bytes) = (frames + stage.Loop.Clock.Frame - frame, bytes + GC.GetAllocatedBytesForCurrentThread() - allocated);
                var length = stage.Loop.Clock.Now - began;
                (seconds, longest) = (seconds + length, Math.Max(longest, length));
                // A round is right if it brought no new error and both scores agree.
                var isRight = stage.Errors.Count == errors && (stage.Match.Players[0].Goals, stage.Match.Players[1].Goals) == (ScoreManager.Instance!.LocalScore, ScoreManager.Instance.OpponentScore);
                if (isRight) continue;
                faults++;
                Console.WriteLine($"  seed {seed}, round {stage.Match.Round}, {length:0} s: {string.Join("; ", stage.Errors.Skip(errors))}");
            }
        }
        Console.WriteLine($"{rounds} rounds, {seconds / rounds:0.0} s each, the longest {longest:0.0} s, {faults} faults, {bytes / frames} bytes a frame; played in {TimeProvider.System.GetElapsedTime(start).TotalSeconds:0} s");
    }
}
