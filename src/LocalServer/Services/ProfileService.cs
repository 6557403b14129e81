/*
 * Builds the profiles that clients ask for by user id. GetProfile looks for an account first, then
 * for a bot, and answers NotFound when there is neither. A player gets his own profile with all
 * his settings; that of another holds only the picture setting, which WithPicture then checks.
 * Bots have no record, so their profile is put together from the values that BotAccounts gives.
 */
using Dravik.UserProto;
using LocalServer.Accounts;
using LocalServer.Connections;
using LocalServer.Matches;
using Rules.Economy;
using Rules.Tables;

namespace LocalServer.Services;

/// <summary>Shows a player's profile to himself and to others.</summary>
internal sealed class ProfileService(World world)
{
    public const string GuestPicture = "Photo_Profile_Default";

    public FromServer GetProfile(Session session, FromClient message)
    {
        var id = message.GetUserProfileRequest.UserId;
        return new FromServer
        {
            GetUserProfileResponse = world.FindRecord(id) is { } record
                ? new() { Success = record == session.Record ? ProfileOf(record, isOwn: true) : WithPicture(session, ProfileOf(record, isOwn: false)) }
                : BotAccounts.Find(world, id) is { } bot
                    ? new() { Success = ProfileOf(session, id, bot) }
                    : new() { Failure = GetUserProfileResponse.Types.Failure.NotFound },
        };
    }

    /// <summary>
    /// Clients keep the last opponent's picture until they hear of another. They ask any address for it: whoever made up his own could find
    /// out theirs.
    /// </summary>
    private UserProfile WithPicture(Session session, UserProfile profile)
    {
        var picture = profile.Fields.FirstOrDefault(field => field.Key == SettingsService.Picture);
        // Only a picture under this server's own address stays. One on another host is removed and
        // the guest picture takes its place, which is also added when there was none, so the
        // profile leaves here with a picture from this server.
        if (picture?.String.StartsWith(PicturesFor(session), StringComparison.Ordinal) == true) return profile;
        if (picture is not null) profile.Fields.Remove(picture);
        profile.Fields.Add(PictureOf(session, GuestPicture));
        return profile;
    }

    private KV PictureOf(Session session, string picture) =>
        new() { Ns = SettingsService.Namespace, Key = SettingsService.Picture, String = PicturesFor(session) + picture };

    /// <summary>
    /// The address comes from the connection of the player who asks, not of the one who is shown.
    /// The prefix both builds picture addresses and checks stored ones, so a change here alters
    /// which stored pictures pass.
    /// </summary>
    private string PicturesFor(Session session) => $"http://{session.Connection.ServerAddress}:{world.WebPort}/profiles/";

    /// <param name="isOwn">Only the player himself sees all of his settings.</param>
    public UserProfile ProfileOf(AccountRecord record, bool isOwn)
    {
        var profile = new UserProfile { Id = record.Id, DisplayName = record.DisplayName };
        // For others the filter leaves out all settings but the picture, so a new setting stays
        // private unless it is let through here.
        profile.Fields.AddRange(record.Settings.Where(setting => isOwn || setting.Key == SettingsService.Picture)
            .Select(setting => new KV { Ns = SettingsService.Namespace, Key = setting.Key, String = setting.Value }));
        profile.Fields.AddRange(ProgressionOf(record.Economy));
        profile.Fields.Add(new KV { Ns = "geo_location", Key = "country", String = world.Settings.Country });
        return profile;
    }

    /// <summary>
    /// The picture is built from a bare name with the server's own prefix, so it needs no pass
    /// through WithPicture. Unlike a player's profile, a bot's has trophies but neither level nor
    /// xp.
    /// </summary>
    private UserProfile ProfileOf(Session session, string id, (string Name, string Picture, string Country, int Trophies) bot) => new()
    {
        Id = id,
        DisplayName = bot.Name,
        Fields =
        {
            PictureOf(session, bot.Picture),
            new KV { Ns = "progression", Key = "trophyPoint", Int = (ulong)bot.Trophies },
            new KV { Ns = "geo_location", Key = "country", String = bot.Country },
        },
    };

    public static IEnumerable<KV> ProgressionOf(AccountState state) =>
    [
        new() { Ns = "progression", Key = "level", Int = (ulong)state.Level },
        new() { Ns = "progression", Key = "xp", Int = (ulong)state.Experience },
        new() { Ns = "progression", Key = "trophyPoint", Int = (ulong)state.Trophies },
    ];
}
