/*
 * Plays one match between two bots to its end and condenses it into a few numbers. In each round
 * both bots prepare, their pitches are copied, and the outcome of Resolve is added to the running
 * counts.
 */
using Rules;
using Rules.Matches;
using Rules.Tables;

namespace Numbers.Simulations;

/// <summary>What a simulated match tells.</summary>
public sealed record SimulatedMatch(int GoalsOne, int GoalsTwo, int FirstKickoff, int FirstScorer, int Rounds, int GoalsByKickoffSide, int Events, int LongestRound, int Shots)
{
    public int Goals => GoalsOne + GoalsTwo;

    /// <summary>1 for player one's victory, half for a draw.</summary>
    public double Points => GoalsOne > GoalsTwo ? 1 : GoalsOne == GoalsTwo ? 0.5 : 0;

    /// <summary>Two bots play a match.</summary>
    public static SimulatedMatch Play(MatchData data, TierInfoEntity tier, Contest contest, Dice dice, Tuning? tuning = null, Action<Match, RoundOutcome>? watch = null)
    {
        // The order of these draws matters: match, bot one, bot two. Swapping them gives other
        // matches for the same seed.
        var match = new Match(data, tier, contest.One, contest.Two, dice.Next(), tuning);
        Bot[] bots = [new(contest.StrengthOne, new Dice(dice.Next())), new(contest.StrengthTwo, new Dice(dice.Next()))];
        var firstKickoff = match.KickoffPlayer;
        int firstScorer = 0, byKickoffSide = 0, events = 0, longest = 0, shots = 0;
        // Each bot knows the other's pitch of the last round.
        IReadOnlyList<Placed>[] seen = [[], []];
        while (!match.IsOver)
        {
            match.StartRound();
            // The index picks the opponent: player 1 reads seen[1], player 2 reads seen[0]. Both
            // are empty in the first round.
            foreach (var player in match.Players) bots[player.Id - 1].Prepare(match, player, seen[2 - player.Id]);
            // Copied only after both bots have prepared, so neither sees the other's choices of
            // the current round.
            seen = [.. match.Players.Select(player => (IReadOnlyList<Placed>)[.. player.Footballers])];
            var kickoff = match.KickoffPlayer;
            var outcome = match.Resolve();
            events += outcome.Events.Count;
            longest = Math.Max(longest, outcome.Events.Count);
            if (outcome.Events[^1].Kind == EventKind.Shoot) shots++;
            if (outcome.Scorer == kickoff) byKickoffSide++;
            // Set by the first round with a goal and then kept.
            if (firstScorer == 0) firstScorer = outcome.Scorer;
            watch?.Invoke(match, outcome);
        }
        return new SimulatedMatch(match.Players[0].Goals, match.Players[1].Goals, firstKickoff, firstScorer, match.Round, byKickoffSide, events, longest, shots);
    }
}

public sealed record Contest(Squad One, Squad Two, BotStrength StrengthOne, BotStrength StrengthTwo);
