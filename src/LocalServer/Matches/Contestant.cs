using LocalServer.Accounts;
using LocalServer.Connections;
using Rules.Configuration;
using Rules.Economy;
using Rules.Footballers;
using Rules.Matches;
using Rules.Tables;

namespace LocalServer.Matches;

/// <summary>Who plays a match, and with whom.</summary>
/// <param name="AccountId">For a bot the account that it pretends to have.</param>
/// <param name="Squad">His footballers as they are now.</param>
/// <param name="Connection">His game's line to the backend; null for bots.</param>
/// <param name="Strength">Null for people.</param>
internal sealed record Contestant(string AccountId, Squad Squad, ClientConnection? Connection, BotStrength? Strength)
{
    /// <summary>Who has stored no deck plays with the first one.</summary>
    public static Contestant Of(World world, Session session)
    {
        var record = session.Record;
        var start = StartDecks.Create(world.Tables.Get<StartDeck>());
        var deck = record.Decks.GetValueOrDefault(0) ?? new StoredDeck(start.GetGoalKeeper(), [.. start.GetFootballers()]);
        var squad = new Squad(deck.Goalkeeper, LevelOf(deck.Goalkeeper), [.. deck.Footballers.Select(id => new SquadMember(id, LevelOf(id)))]);
        return new Contestant(record.Id, squad, session.Connection, Strength: null);

        // No higher than the tables go: he may have been upgraded with other content.
        int LevelOf(int id)
        {
            var footballer = world.Economy.Packs.Footballers[world.MatchData.Footballers[id].ProductId];
            return (int)Math.Clamp(session.Account[footballer.Key, EconomyData.Level], 1, footballer.HighestLevel);
        }
    }
}
