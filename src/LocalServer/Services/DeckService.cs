/*
 * Answers the game's requests to read and to change a deck, and repairs stored decks. Get and
 * Update know two slots and put a refusal into the answer instead of throwing. Update lets IsValid
 * check the deck against the footballer table before it changes the record and saves it.
 * ReplaceUnplayable works on a record alone, without a session.
 */
using LocalServer.Accounts;
using LocalServer.Connections;
using Rules.Configuration;
using Rules.Tables;
using Zelmora.Dravik.UserProto;
using GetFailure = Zelmora.Dravik.UserProto.GetDeckResponse.Types.Failure;
using StartDecks = Rules.Footballers.StartDecks;
using UpdateFailure = Zelmora.Dravik.UserProto.UpdateDeckResponse.Types.Failure;

namespace LocalServer.Services;

/// <summary>Keeps decks, and takes only what can play: one goalkeeper, six to ten others, each once, and all owned.</summary>
internal sealed class DeckService(World world)
{
    private const int OwnDeck = 0, OpponentDeck = 1;
    private const int FewestFootballers = 6, MostFootballers = 10;
    private const string Goalkeeper = "goalkeeper";

    public FromServerExtension Get(Session session, FromClientExtension request)
    {
        var index = request.GetDeckRequest.Index;
        var answer = new GetDeckResponse();
        if (index is not (OwnDeck or OpponentDeck)) answer.Failure = new GetFailure { Reason = GetFailure.Types.Reason.InvalidDeckSlot };
        else if (!session.Record.Decks.TryGetValue(index, out var deck)) answer.Failure = new GetFailure { Reason = GetFailure.Types.Reason.NoDeck };
        else answer.Success = new() { Deck = new Deck { Goalkeeper = deck.Goalkeeper, Footballers = { deck.Footballers } } };
        return new FromServerExtension { GetDeckResponse = answer };
    }

    public FromServerExtension Update(Session session, FromClientExtension request)
    {
        // A request without a deck counts as an empty one, which IsValid refuses because it has
        // fewer than six footballers.
        var (index, deck) = (request.UpdateDeckRequest.Index, request.UpdateDeckRequest.Deck ?? new Deck());
        var answer = new UpdateDeckResponse();
        if (index is not (OwnDeck or OpponentDeck)) answer.Failure = new UpdateFailure { Reason = UpdateFailure.Types.Reason.InvalidDeckSlot };
        else if (!IsValid(session, deck, mustOwn: index == OwnDeck)) answer.Failure = new UpdateFailure { Reason = UpdateFailure.Types.Reason.InvalidDeck };
        else
        {
            // The ids are copied out of the message. Success is set only after Save has returned,
            // so the client hears of no deck that failed to be stored.
            session.Record.Decks[index] = new StoredDeck(deck.Goalkeeper, [.. deck.Footballers]);
            world.Store.Save(session.Record);
            answer.Success = new();
        }
        return new FromServerExtension { UpdateDeckResponse = answer };
    }

    /// <summary>Call it when a player comes back: his footballers may have left the game meanwhile. Those of the first deck fill the gaps.</summary>
    public void ReplaceUnplayable(AccountRecord record)
    {
        var known = world.MatchData.Footballers;
        var first = StartDecks.Create(world.Tables.Get<StartDeck>());
        // Union keeps the order and drops repeats, and Take cuts the result to the old length.
        // With two of seven footballers gone, the other five stay in front, followed by the first
        // two of the start deck that are not among them. This changes the record but doesn't save
        // it.
        record.Decks = record.Decks.ToDictionary(deck => deck.Key, deck => new StoredDeck(
            known.ContainsKey(deck.Value.Goalkeeper) ? deck.Value.Goalkeeper : first.GetGoalKeeper(),
            [.. deck.Value.Footballers.Where(known.ContainsKey).Union(first.GetFootballers()).Take(deck.Value.Footballers.Length)]));
    }

    /// <summary>
    /// Ownership counts for slot 0 only; the opponent's deck may hold footballers whom the player
    /// lacks.
    /// </summary>
    private bool IsValid(Session session, Deck deck, bool mustOwn)
    {
        var known = world.Tables.Get<FootballerInfo>();
        return deck.Footballers.Count is >= FewestFootballers and <= MostFootballers
            && deck.Footballers.Distinct().Count() == deck.Footballers.Count
            && deck.Footballers.All(id => CanPlay(id, inGoal: false))
            && CanPlay(deck.Goalkeeper, inGoal: true);

        // The comparison reads as (Type == Goalkeeper) == inGoal, so it refuses a goalkeeper in
        // the field as well as a field player in goal. An unknown id fails before that, and a
        // level of 0 counts as not owned.
        bool CanPlay(int id, bool inGoal) => known.TryGetValue(id, out var footballer)
            && footballer.Type == Goalkeeper == inGoal
            && (!mustOwn || session.Account[footballer.ProductId, "level"] > 0);
    }
}
