/*
 * Measures match balance by letting bots play in bulk. The public methods build recipes for
 * contests with helpers such as Same and Changed; Run plays a recipe count times in parallel, and
 * PrintPoints or PrintCourse boils the results down to one line. Dice are seeded from the index of
 * the match, so a repeated run draws the same squads. The tier field is shared state: Stadiums and
 * PointsByFootballer move it and leave it at the last stadium they visit, where later calls then
 * play.
 */
using System.Collections.Concurrent;
using Rules;
using Rules.Matches;
using Rules.Tables;

namespace Numbers.Simulations;

/// <summary>Plays thousands of matches between bots and prints what docs/match.md says of the balance.</summary>
public sealed class MatchSimulation(MatchData data, int count)
{
    private static readonly BotStrength Beginner = BotStrength.Beginner, Regular = BotStrength.Regular, Expert = BotStrength.Expert;

    private readonly Squads squads = new(data);
    private TierInfoEntity tier = data.Tiers.Values.First();

    /// <summary>What skill, levels and cards are worth.</summary>
    public void Strengths()
    {
        PrintPoints("regular against beginner, same squad", Same(Regular, Beginner));
        PrintPoints("expert against regular", Same(Expert, Regular));
        PrintPoints("expert against beginner", Same(Expert, Beginner));
        foreach (var levels in new[] { 1, 2, 4 }) PrintPoints($"all {levels} levels up", Changed(squad => Squads.Raise(squad, levels)));
        // Squads.Draw puts everybody at level 5, so 9 is four levels up. Only the first of the
        // drawn men differs between the two sides.
        PrintPoints("one footballer 4 levels up", Changed(squad => squad with { Footballers = [squad.Footballers[0] with { Level = 9 }, .. squad.Footballers.Skip(1)] }));
        PrintPoints("keeper 4 levels up", Changed(squad => squad with { KeeperLevel = 9 }));
        // The filters reach keepers too. Where one lets no keeper through, Draw falls back to the
        // first keeper in the data, whatever his rarity.
        PrintPoints("rare against common cards", Drawn(footballer => footballer.Rarity == "rare", footballer => footballer.Rarity == "common"));
        PrintPoints("epic and legendary against common", Drawn(footballer => footballer.Rarity is "epic" or "legendary", footballer => footballer.Rarity == "common"));
        // Cost 0 passes both filters, so whoever costs nothing can turn up on either side.
        PrintPoints("cost 1 and 2 against cost 3 to 5", Drawn(footballer => footballer.EnergyCost <= 2, footballer => footballer.EnergyCost is 0 or >= 3));
        PrintPoints("six field players against ten", dice => new Contest(squads.Draw(dice, size: 6), squads.Draw(dice), Regular, Regular));
        PrintCourse("regular bots", Run(Any(Regular)));
        PrintCourse("expert bots", Run(Any(Expert)));
    }

    /// <summary>How matches run in each stadium.</summary>
    public void Stadiums()
    {
        foreach (var stadium in data.Tiers.Values)
        {
            tier = stadium;
            PrintCourse($"{stadium.Id}, {stadium.NumberOfRounds} rounds", Run(Any(Regular)));
        }
    }

    /// <summary>What each constant does, changed alone.</summary>
    public void Constants()
    {
        var usual = new Tuning();
        foreach (var (name, tuning) in new (string, Tuning)[]
        {
            ("as they are", usual),
            ("DuelSlope 1.5", usual with { DuelSlope = 1.5 }), ("DuelSlope 4", usual with { DuelSlope = 4 }),
            ("Numbers 0", usual with { Numbers = 0 }), ("Numbers 0.12", usual with { Numbers = 0.12 }),
            ("ShotPower 2", usual with { ShotPower = 2 }), ("ShotPower 4", usual with { ShotPower = 4 }),
            ("Cover 0", usual with { Cover = 0 }), ("Cover 0.5", usual with { Cover = 0.5 }),
            ("LongShot 1", usual with { LongShot = 1 }), ("LongShotChance 0.3", usual with { LongShotChance = 0.3 }),
            ("SecondManChance 0.5", usual with { SecondManChance = 0.5 }), ("PressChance 0", usual with { PressChance = 0 }),
            ("TrailingEnergy 0", usual with { TrailingEnergy = 0 }), ("TrailingEnergy 2", usual with { TrailingEnergy = 2 }),
        })
        {
            // Run seeds its dice alike for each tuning, so match i has the same two squads in all
            // these rows: they differ by the constant, not by the luck of the draw.
            PrintCourse(name, Run(Any(Regular), tuning));
            PrintPoints("  expert against beginner", Same(Expert, Beginner), tuning);
        }
    }

    /// <summary>Points of the squads that hold each footballer, in stadiums of different shapes.</summary>
    public IReadOnlyDictionary<int, double> PointsByFootballer()
    {
        var results = new ConcurrentBag<(int Footballer, double Points)>();
        foreach (var stadium in data.Tiers.Values.Where(stadium => stadium.Order is 1 or 3 or 6))
        {
            tier = stadium;
            Parallel.For(0, count * 10, Limits, i =>
            {
                // The seed depends on i alone, so each stadium sees the same squads.
                var dice = new Dice(77 + (ulong)i * 7919);
                var contest = Any(Expert)(dice);
                var points = SimulatedMatch.Play(data, tier, contest, dice).Points;
                // Points belong to player one, so the other squad gets the rest: 1 and 0 for a
                // win, 0.5 each for a draw. Whoever stands in both squads is added twice and
                // averages 0.5 for that match.
                foreach (var member in contest.One.Footballers) results.Add((member.FootballerId, points));
                foreach (var member in contest.Two.Footballers) results.Add((member.FootballerId, 1 - points));
            });
        }
        // One average over all the chosen stadiums, where 50 is an even record. Keepers are
        // missing, since only field players were added, and so is anybody who was never drawn.
        return results.GroupBy(result => result.Footballer).ToDictionary(group => group.Key, group => 100 * group.Average(result => result.Points));
    }

    public void Footballers()
    {
        foreach (var (id, points) in PointsByFootballer().OrderBy(result => result.Value))
            Console.WriteLine($"{data.Footballers[id].DisplayName,-10} {data.Footballers[id].Type,-11} {data.Footballers[id].Rarity,-10} cost {data.Footballers[id].EnergyCost}  {points:0.0}");
    }

    /// <summary>
    /// Half the processors, but at least one: 8 give 4, while 1 gives 0, which the options would
    /// refuse.
    /// </summary>
    private static ParallelOptions Limits => new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };

    private Func<Dice, Contest> Any(BotStrength strength) => dice => new Contest(squads.Draw(dice), squads.Draw(dice), strength, strength);

    private Func<Dice, Contest> Same(BotStrength one, BotStrength two) => dice =>
    {
        var squad = squads.Draw(dice);
        return new Contest(squad, squad, one, two);
    };

    /// <summary>
    /// Only player one's squad is changed, so points above 50 speak for the change. It must return
    /// a copy, as a with expression does, or both sides would change.
    /// </summary>
    private Func<Dice, Contest> Changed(Func<Squad, Squad> change) => dice =>
    {
        var squad = squads.Draw(dice);
        return new Contest(change(squad), squad, Regular, Regular);
    };

    private Func<Dice, Contest> Drawn(Func<FootballerInfoEntity, bool> one, Func<FootballerInfoEntity, bool> two) =>
        dice => new Contest(squads.Draw(dice, one), squads.Draw(dice, two), Regular, Regular);

    private SimulatedMatch[] Run(Func<Dice, Contest> contest, Tuning? tuning = null)
    {
        var matches = new SimulatedMatch[count];
        Parallel.For(0, count, Limits, i =>
        {
            // Match 0 gets 1,000,003 and match 1 gets 1,007,922. The same dice draw the squads
            // first and then seed the match and both bots, so one more draw in a recipe shifts all
            // that follows.
            var dice = new Dice(1_000_003 + (ulong)i * 7919);
            matches[i] = SimulatedMatch.Play(data, tier, contest(dice), dice, tuning);
        });
        return matches;
    }

    private void PrintPoints(string name, Func<Dice, Contest> contest, Tuning? tuning = null)
    {
        var matches = Run(contest, tuning);
        Console.WriteLine($"{name,-40} {100 * matches.Average(match => match.Points):0.0} points, {100.0 * matches.Count(match => match.Points == 0.5) / count:0}% draws");
    }

    private static void PrintCourse(string name, SimulatedMatch[] matches)
    {
        double rounds = matches.Sum(match => match.Rounds), goals = matches.Sum(match => match.Goals);
        // FirstScorer stays 0 in a goalless match, where nobody fell behind.
        var scored = matches.Where(match => match.FirstScorer > 0).ToArray();
        // Counts the matches in which the side that conceded first still drew or won: if player
        // one scored first, 2:2 and 1:2 count, 2:1 does not.
        var caughtUp = scored.Count(match => match.FirstScorer == 1 ? match.GoalsOne <= match.GoalsTwo : match.GoalsTwo <= match.GoalsOne);
        // Seen from the side that kicked off first: if that was player two and he lost, Points is
        // 1 and he gets 0.
        var kickoff = matches.Average(match => match.FirstKickoff == 1 ? match.Points : 1 - match.Points);
        Console.WriteLine($"{name,-24} {100.0 * matches.Count(match => match.Points == 0.5) / matches.Length:0}% draws, {goals / matches.Length:0.0} goals, "
            + $"a goal in {100 * goals / rounds:0}% of rounds, {matches.Sum(match => match.Events) / rounds:0.0} events (at most {matches.Max(match => match.LongestRound)}), "
            + $"first kickoff {100 * kickoff:0.0} points, behind and not lost {100.0 * caughtUp / scored.Length:0}%");
    }
}
