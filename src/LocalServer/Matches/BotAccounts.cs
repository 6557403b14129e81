using Rules;
using Rules.Configuration;
using Rules.Tables;

namespace LocalServer.Matches;

/// <summary>The accounts that bots pretend to have. All that is to know about one stands in its id.</summary>
internal static class BotAccounts
{
    private const string Prefix = "bot-";

    /// <param name="world">The world.</param>
    /// <param name="trophies">Those of the player that it meets.</param>
    /// <param name="stadium">His stadium.</param>
    public static string CreateId(World world, int trophies, string stadium)
    {
        var dice = new Dice(world.NextSeed());
        var spread = world.Tables.Get<BotTierSettings>()[stadium].BotTrophyChange;
        return $"{Prefix}{dice.Below(world.Tables.Get<BotProfiles>().Count)}-{Math.Max(0, trophies - spread + dice.Below(2 * spread + 1))}";
    }

    /// <summary>Null when the id is no bot's.</summary>
    public static (BotProfile Profile, int Trophies)? Find(World world, string id)
    {
        if (!id.StartsWith(Prefix, StringComparison.Ordinal) || id.Split('-') is not [_, var number, var trophies]) return null;
        return int.TryParse(number, out var profile) && world.Tables.Get<BotProfiles>().TryGetValue(profile, out var found) && int.TryParse(trophies, out var points)
            ? (found, points)
            : null;
    }
}
