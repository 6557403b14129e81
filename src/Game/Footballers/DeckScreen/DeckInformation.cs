using Foundation.Config;
using Rules.Tables;

namespace Game.Footballers;

/// <summary>The footballers of the game as the deck screen shows them.</summary>
/// <param name="TotalFootballersCount">Places for field players.</param>
/// <param name="PlayerDeck">The field players in the deck's order, then the goalkeeper.</param>
/// <param name="CardsInYourDeck">The player's own who are not in the deck.</param>
/// <param name="CardsNotInYourDeck">All others.</param>
public readonly record struct DeckInformation(
    int TotalFootballersCount, List<FootballerData> PlayerDeck, List<FootballerData> CardsInYourDeck, List<FootballerData> CardsNotInYourDeck)
{
    public static DeckInformation GetDeckInformation(List<int> cardsEquipped)
    {
        var information = new DeckInformation(
            ConfigurationService.Get<DeckSettings>()[0].MaxDeckSize - 1, [.. cardsEquipped.Select(FootballerInfoFactory.CreateFootballerInfo)], [], []);
        foreach (var footballer in FootballersManager.Instance!.AllFootballers.Values)
        {
            if (cardsEquipped.Contains(footballer.Id)) continue;
            var list = footballer.IsOwned() ? information.CardsInYourDeck : information.CardsNotInYourDeck;
            list.Add(FootballerInfoFactory.CreateFootballerInfo(footballer, footballer.GetLevelFromWallet(), 0));
        }
        return information;
    }
}
