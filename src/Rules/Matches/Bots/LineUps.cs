/*
 * Scores a line-up so that a bot can compare trial pitches before it acts. Value rates the men by
 * themselves, and Bot divides its gain by the energy cost to choose a play; to arrange, it adds
 * Lanes, which rates them against the opponent's pitch. Both read the line from each man's Node,
 * not from his index, so a trial copy must change the two together.
 */
namespace Rules.Matches;

/// <summary>What a line-up is worth to a bot, in goals of a thousand rounds. The weights are fitted to simulated rounds.</summary>
internal static class LineUps
{
    /// <summary>The best man of a line counts most.</summary>
    public static double Value(Match match, IReadOnlyList<Placed?> field)
    {
        Span<double> best = stackalloc double[(int)Line.Attack + 1];
        // The memory of stackalloc has no promised content; starting at zero also keeps a line's
        // bonus from going negative.
        best.Clear();
        var sum = 0.0;
        foreach (var placed in field)
        {
            if (placed is not { } man) continue;
            var line = match.Pitch.LineOf(man.Node);
            var powers = match.Data.PowersOf(man.FootballerId, man.Level, man.Stars, line);
            var (asFirst, asOther) = line switch
            {
                Line.Defence => (1.7 * powers.Attack + 4.3 * powers.Defend + 3 * powers.Block - 60, 2.4 * powers.Defend + 3 * powers.Block - 60),
                Line.Midfield => (8 * powers.Attack + 7.8 * powers.Defend + 2.5 * powers.Shoot - 330, 4.3 * powers.Defend - 100),
                _ => (7.8 * powers.Attack + 2 * powers.Defend + 3.9 * powers.Shoot - 205, 0.7 * powers.Attack + 2.9 * powers.Shoot - 70),
            };
            // A defender with attack 10, defend 20 and block 10 is worth 73 as first and 18
            // otherwise: 18 goes into the sum, and 55 competes for his line's single bonus.
            sum += Math.Max(asOther, 5);
            best[(int)line] = Math.Max(best[(int)line], asFirst - asOther);
        }
        return sum + best[(int)Line.Defence] + best[(int)Line.Midfield] + best[(int)Line.Attack];
    }

    /// <summary>Strong defenders opposite strong forwards, own forwards away from strong defenders.</summary>
    public static double Lanes(Match match, IReadOnlyList<Placed?> field, IReadOnlyList<Placed> opponent)
    {
        var (pitch, sum) = (match.Pitch, 0.0);
        foreach (var placed in field)
        {
            if (placed is not { } man) continue;
            var line = pitch.LineOf(man.Node);
            var own = match.Data.PowersOf(man.FootballerId, man.Level, man.Stars, line);
            foreach (var other in opponent)
            {
                var facing = pitch.LineOf(other.Node);
                // Defence faces attack, midfield faces midfield.
                if (facing != line.Facing() || pitch.AcrossOf(man.Node) + pitch.AcrossOf(other.Node) != 0) continue;
                var their = match.Data.PowersOf(other.FootballerId, other.Level, other.Stars, facing);
                // Own attack 10 and defend 30 against attack 40 and defend 20 give 0.1 * (1200 -
                // 200) = 100.
                sum += 0.1 * (own.Defend * their.Attack - own.Attack * their.Defend);
            }
        }
        return sum;
    }
}
