namespace Rules.Matches;

/// <summary>Who meets a player when no other player does.</summary>
public static class Opponents
{
    /// <summary>Beginners and regular bots in a hundred, by the number of the stadium; the others are experts.</summary>
    private static readonly (int Beginner, int Regular)[] Mix = [(80, 20), (50, 45), (25, 60), (10, 60), (0, 55), (0, 40), (0, 25)];

    /// <summary>Weaker after each defeat in a row beyond the first.</summary>
    /// <param name="stadium">Its number, from 1.</param>
    /// <param name="lossesInARow">The player's latest.</param>
    /// <param name="dice">Chance.</param>
    public static BotStrength ChooseStrength(int stadium, int lossesInARow, Dice dice)
    {
        var (beginner, regular) = Mix[Math.Clamp(stadium, 1, Mix.Length) - 1];
        var draw = dice.Below(100) - 20 * Math.Max(0, lossesInARow - 1);
        return draw < beginner ? BotStrength.Beginner : draw < beginner + regular ? BotStrength.Regular : BotStrength.Expert;
    }

    /// <summary>Another squad of the same positions and rarities as the player's.</summary>
    /// <param name="data">The tables.</param>
    /// <param name="player">The squad to be like.</param>
    /// <param name="level">The mean level; each footballer is at most one above or below.</param>
    /// <param name="dice">Chance.</param>
    public static Squad CreateSquad(MatchData data, Squad player, double level, Dice dice)
    {
        var taken = new HashSet<int>();
        return new Squad(Like(player.Keeper), Level(), [.. player.Footballers.Select(member => new SquadMember(Like(member.FootballerId), Level()))]);

        int Like(int id)
        {
            var free = data.Footballers.Values.Where(other => data.LineOf(other.Id) == data.LineOf(id) && !taken.Contains(other.Id)).ToList();
            var same = free.Where(other => other.Rarity == data.Footballers[id].Rarity).ToList();
            var pick = dice.Pick(same.Count > 0 ? same : free).Id;
            taken.Add(pick);
            return pick;
        }

        int Level() => Math.Clamp((int)Math.Round(level + 2 * dice.Unit() - 1), 1, data.HighestLevel);
    }
}
