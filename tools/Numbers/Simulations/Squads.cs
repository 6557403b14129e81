/*
 * Draws random squads that can be played, all at one level, and raises the levels of existing
 * ones. The same dice give the same squad.
 */
using Rules;
using Rules.Matches;
using Rules.Tables;

namespace Numbers.Simulations;

/// <summary>Makes squads for simulations.</summary>
public sealed class Squads(MatchData data)
{
    private const int UsualLevel = 5;

    /// <summary>A keeper and field players of all lines, some of them cheap.</summary>
    public Squad Draw(Dice dice, Func<FootballerInfoEntity, bool>? allowed = null, int size = 10)
    {
        var all = data.Footballers.Values.Where(footballer => allowed?.Invoke(footballer) ?? true).ToLookup(footballer => data.LineOf(footballer.Id) == Line.Keeper);
        while (true)
        {
            var men = all[false].OrderBy(_ => dice.Next()).Take(size).ToArray();
            // Draws afresh until the men fit, so the filter must leave enough footballers for a
            // playable squad, or the loop never ends.
            if (!IsPlayable(men)) continue;
            var keepers = all[true].Any() ? all[true].ToArray() : [.. data.Footballers.Values.Where(footballer => data.LineOf(footballer.Id) == Line.Keeper).Take(1)];
            return new Squad(dice.Pick(keepers).Id, UsualLevel, [.. men.Select(footballer => new SquadMember(footballer.Id, UsualLevel))]);
        }
    }

    public static Squad Raise(Squad squad, int levels) =>
        new(squad.Keeper, squad.KeeperLevel + levels, [.. squad.Footballers.Select(member => member with { Level = member.Level + levels })]);

    private bool IsPlayable(FootballerInfoEntity[] men)
    {
        var lines = men.GroupBy(footballer => data.LineOf(footballer.Id)).ToArray();
        // Keepers are already sorted out, so three lines means each field line. Ten men split 5,
        // 3, 2 pass and 6, 2, 2 fail; six men need only the three lines and three footballers of
        // cost 3 or less.
        return lines.Length == 3 && (men.Length < 9 || lines.All(line => line.Count() is >= 2 and <= 5)) && men.Count(footballer => footballer.EnergyCost <= 3) >= 3;
    }
}
