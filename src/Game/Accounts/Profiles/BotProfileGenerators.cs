/*
 * Builds the profile fields of a bot opponent from separate generators, each returning the fields
 * it is responsible for. Some give a single field, such as a guest name, the guest picture, a flag
 * or trophy points; the selector takes name, country and picture together from one row of the bot
 * table. Random choices draw on Chance, directly or through BotLooks.
 */
using Engine;
using Foundation.Config;
using Game.Progression;
using Rules.Matches;
using Rules.Tables;

namespace Game.Accounts;

public interface IBotProfileFieldGenerator
{
    Task<IProfileField[]> Generate();
}

public sealed class RandomGuestDisplayNameFieldGenerator : IBotProfileFieldGenerator
{
    public Task<IProfileField[]> Generate() =>
        Task.FromResult<IProfileField[]>([new DisplayNameField { Value = new BotLooks(Chance.Below).GuestName() }]);
}

public sealed class GuestDefaultProfilePictureFieldGenerator : IBotProfileFieldGenerator
{
    public Task<IProfileField[]> Generate() =>
        Task.FromResult<IProfileField[]>([new ProfilePictureField { Value = ProfileManager.GuestProfilePictureURL }]);
}

public sealed class RandomCountryFlagFieldGenerator(CountryInfoCollection countries) : IBotProfileFieldGenerator
{
    public Task<IProfileField[]> Generate() => Task.FromResult<IProfileField[]>([new CountryCodeField { Value = Chance.Pick(countries.Values).Code }]);
}

/// <summary>Trophy points near the player's own.</summary>
public sealed class RandomTrophyPointFieldGenerator(TrophyRoadManager trophyRoadManager) : IBotProfileFieldGenerator
{
    public async Task<IProfileField[]> Generate() => [new TrophyPointField { Value = (ulong)await GetRandomTrophyPoints() }];

    /// <summary>
    /// Starts from the player's current points and lets BotLooks vary them by the settings of the
    /// player's tier. A tier without settings gives the player's own points unchanged.
    /// </summary>
    public async Task<int> GetRandomTrophyPoints()
    {
        using var source = new CancellationTokenSource();
        var state = await trophyRoadManager.GetTrophyRoadStateAsync(source);
        // The source is handed to the manager, which can cancel it to report that no state could
        // be had; that and a missing state both count as 0 points.
        if (source.IsCancellationRequested || state is null) return 0;
        var points = (int)state.Points;
        return ConfigurationService.Get<BotTierSettings>().TryGetValue(state.CurrentTier, out var settings) ? new BotLooks(Chance.Below).Trophies(settings, points) : points;
    }
}

/// <summary>A bot out of the table, never the same twice in a row.</summary>
public sealed class RandomConfigurableProfileFieldSelector : IBotProfileFieldGenerator
{
    /// <summary>
    /// Static, so all selectors share the memory of the last bot. It starts at -1, before any bot
    /// has been chosen.
    /// </summary>
    private static int previousBotId = -1;

    public Task<IProfileField[]> Generate()
    {
        var bot = GetBotProfile();
        return Task.FromResult<IProfileField[]>(
        [
            new DisplayNameField { Value = bot.Name },
            new CountryCodeField { Value = bot.CountryCode },
            new ProfilePictureField { Value = ProfileManager.ProfilePicturesBaseUrl + bot.PictureId },
        ]);
    }

    /// <summary>
    /// Passes the last id to Choose so that it can be avoided, then remembers the new one for the
    /// next call.
    /// </summary>
    public static BotProfile GetBotProfile()
    {
        var bot = new BotLooks(Chance.Below).Choose(ConfigurationService.Get<BotProfiles>(), previousBotId);
        previousBotId = bot.Id;
        return bot;
    }
}
