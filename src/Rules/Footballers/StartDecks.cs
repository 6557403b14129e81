using Rules.Tables;

namespace Rules.Footballers;

public static class StartDecks
{
    /// <summary>The first deck of every player. The rows count from 0, the goalkeeper, without gaps.</summary>
    public static Deck Create(StartDeck table)
    {
        var deck = new Deck();
        for (var id = 1; id < table.Count; id++) deck.AddFootballer(table[id].FootballerId);
        deck.AddGoalKeeper(table[0].FootballerId);
        return deck;
    }
}
