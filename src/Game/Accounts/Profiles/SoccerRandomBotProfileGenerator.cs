using Engine;
using Foundation.Config;
using Game.Progression;
using Rules.Matches;
using Rules.Tables;

namespace Game.Accounts;

public interface IRandomBotProfileGenerator
{
    Task<IBotProfileFieldGenerator[]> GetGenerators();
    Task<IProfileField[]> GetRandomBotProfile();
}

/// <summary>Makes up an opponent: now and then one that looks like a guest, else one out of the table of bots.</summary>
public sealed class SoccerRandomBotProfileGenerator(TrophyRoadManager trophyRoadManager, CountryInfoCollection countries) : IRandomBotProfileGenerator
{
    public async Task<IBotProfileFieldGenerator[]> GetGenerators() => await CheckIfProfileShouldBeGuest()
        ?
        [
            new RandomGuestDisplayNameFieldGenerator(), new GuestDefaultProfilePictureFieldGenerator(),
            new RandomCountryFlagFieldGenerator(countries), new RandomTrophyPointFieldGenerator(trophyRoadManager),
        ]
        : [new RandomConfigurableProfileFieldSelector(), new RandomTrophyPointFieldGenerator(trophyRoadManager)];

    public async Task<IProfileField[]> GetRandomBotProfile()
    {
        var fields = new List<IProfileField>();
        foreach (var generator in await GetGenerators()) fields.AddRange(await generator.Generate());
        return [.. fields];
    }

    private async Task<bool> CheckIfProfileShouldBeGuest()
    {
        using var source = new CancellationTokenSource();
        var state = await trophyRoadManager.GetTrophyRoadStateAsync(source);
        // Without the road's state there is no tier to look up: a bot of the table is always right.
        return state is not null
            && ConfigurationService.Get<BotTierSettings>().TryGetValue(state.CurrentTier, out var settings)
            && new BotLooks(Chance.Below).IsGuest(settings);
    }
}
