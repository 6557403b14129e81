/*
 * Turns the tables into lookups by footballer, tier and round for matches and their bots. The
 * constructor fills them once; afterwards only the cache of powers grows, in a concurrent
 * dictionary, so that matches can share one instance. PowersOf returns cached, immutable numbers
 * from before any duel, while CreateFieldPowers builds a new object each time, because duels spend
 * its powers.
 */
using System.Collections.Concurrent;
using Rules.Configuration;
using Rules.Tables;

namespace Rules.Matches;

/// <summary>The powers of a footballer on a line as a round begins. A keeper has block power only.</summary>
public readonly record struct Powers(int Attack, int Defend, int Shoot, int Block);

/// <summary>What matches read of the tables. Any number of matches may share it.</summary>
public sealed class MatchData
{
    private readonly FootballerStats stats;
    private readonly FootballerMerge merge;
    private readonly FootballerDebuff debuff;
    private readonly Dictionary<int, Line> lines;
    private readonly Dictionary<int, Pitch> pitches;
    private readonly int[] energyOfRounds;
    private readonly ConcurrentDictionary<(int Footballer, int Level, int Stars, Line On), Powers> powers = new();

    public MatchData(ITableProvider tables)
    {
        Footballers = tables.Get<FootballerInfo>();
        stats = tables.Get<FootballerStats>();
        merge = tables.Get<FootballerMerge>();
        debuff = tables.Get<FootballerDebuff>();
        Settings = tables.Get<GameSettings>()[0];
        Tiers = tables.Get<TierInfo>();
        // A footballer of an unknown type throws here, while loading, and not in the middle of a
        // match.
        lines = Footballers.ToDictionary(footballer => footballer.Key, footballer => Lines.OfType(footballer.Value.Type));
        pitches = tables.Get<Formations>().ToDictionary(formation => formation.Key, formation => new Pitch(formation.Value));
        HighestLevel = stats.Values.Max(row => row.Level);
        // Sorted by Id because EnergyOf finds a round by its place: round 1 reads index 0, and a
        // round beyond the rows throws.
        energyOfRounds = [.. tables.Get<RoundSettings>().Values.OrderBy(round => round.Id).Select(round => round.DeltaEnergy)];
    }

    public FootballerInfo Footballers { get; }
    public GameSetting Settings { get; }
    public TierInfo Tiers { get; }
    public int HighestLevel { get; }

    /// <summary>The line that the footballer belongs to.</summary>
    public Line LineOf(int footballer) => lines[footballer];

    public Pitch PitchOf(TierInfoEntity tier) => pitches[tier.FormationId];

    /// <param name="round">Counted from 1.</param>
    public int EnergyOf(int round) => energyOfRounds[round - 1];

    public FieldPowers CreateFieldPowers(int footballer, int level, int stars, Line on)
    {
        // The merge and debuff rows go by the line he belongs to, not by the one he stands on.
        var position = lines[footballer].PositionId();
        var result = new FieldPowers(stats[new(footballer, level)], stars, merge[position], debuff[position], Settings);
        result.StandOn(on == lines[footballer]);
        return result;
    }

    /// <summary>
    /// Threads that miss the same key together may each compute it; the result depends only on the
    /// key and the tables, so they agree.
    /// </summary>
    public Powers PowersOf(int footballer, int level, int stars, Line on) => powers.GetOrAdd((footballer, level, stars, on), CreatePowers);

    private Powers CreatePowers((int Footballer, int Level, int Stars, Line On) key)
    {
        var block = stats[new(key.Footballer, key.Level)].Block;
        // Leaves before stars and line come into play, so a keeper's block is the same for all of
        // them.
        if (lines[key.Footballer] == Line.Keeper) return new Powers(0, 0, 0, block);
        var field = CreateFieldPowers(key.Footballer, key.Level, key.Stars, key.On);
        // The casts drop fractions. Stars raise attack, defend and shoot, the penalty of a foreign
        // line touches only attack and defend, and block takes neither.
        return new Powers((int)field.Attack.CurrentValue, (int)field.Defend.CurrentValue, (int)field.Shoot.TotalValue, block);
    }
}
