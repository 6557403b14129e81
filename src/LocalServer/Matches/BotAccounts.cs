using LocalServer.Connections;
using LocalServer.Services;
using Rules;
using Rules.Configuration;
using Rules.Matches;
using Rules.Tables;

namespace LocalServer.Matches;

/// <summary>The accounts that bots pretend to have. All that is to know about one stands in its id.</summary>
internal static class BotAccounts
{
    private const string Prefix = "bot-";

    /// <param name="world">The world.</param>
    /// <param name="player">Whom it meets.</param>
    /// <param name="stadium">His stadium.</param>
    public static string CreateId(World world, Session player, string stadium)
    {
        var looks = new BotLooks(new Dice(world.NextSeed()).Below);
        var tier = world.Tables.Get<BotTierSettings>()[stadium];
        player.LastBot = looks.Choose(world.Tables.Get<BotProfiles>(), player.LastBot).Id;
        var id = $"{Prefix}{player.LastBot}-{looks.Trophies(tier, player.Account.State.Trophies)}";
        return looks.IsGuest(tier) ? $"{id}-{looks.GuestName()}" : id;
    }

    /// <summary>Null when the id is no bot's.</summary>
    public static (string Name, string Picture, string Country, int Trophies)? Find(World world, string id)
    {
        if (!id.StartsWith(Prefix, StringComparison.Ordinal) || id.Split('-') is not [_, var number, var trophies, .. var guest]) return null;
        if (!int.TryParse(number, out var row) || !world.Tables.Get<BotProfiles>().TryGetValue(row, out var bot) || !int.TryParse(trophies, out var points)) return null;
        return guest is [var name] ? (name, ProfileService.GuestPicture, bot.CountryCode, points) : (bot.Name, bot.PictureId, bot.CountryCode, points);
    }
}
