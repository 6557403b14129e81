using Rules.Footballers;

namespace Game.Footballers;

public static class DeckExtensions
{
    /// <summary>The field players in their order, then the goalkeeper. Whoever is not known is left out.</summary>
    public static List<Footballer> GetFootballersCards(this Deck deck) =>
        [.. deck.GetAllCards().Select(id => FootballersManager.Instance?.AllFootballers.GetFootballerById(id)).OfType<Footballer>()];
}
