/*
 * Plays the server to DeckManager to check when decks are fetched, sent, kept and forgotten. The
 * constructor loads the tables, opens a session and then hooks Answer to the channel, which
 * records each request in asked and replies at once. Tests read asked by index, so the order of
 * requests is part of what they check. They flip acceptsDecks to have saves refused, or unhook
 * Answer to keep a save waiting.
 */
using Dravik.UserProto;
using Foundation.Config;
using Foundation.Net;
using Game.Footballers;
using Google.Protobuf;
using Rules.Footballers;
using Rules.Tables;
using Zelmora.Dravik.UserProto;

namespace Game.Tests.Footballers;

public class DeckManagerTests : ConfigStage
{
    private readonly FakeChannel channel = new();
    private readonly DravikComm comm;
    private readonly DeckManager decks;
    private readonly List<FromClientExtension> asked = [];
    private bool acceptsDecks = true;

    public DeckManagerTests()
    {
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        Loop.Run(comm.OpenChannelAsync());
        comm.CreateSession(new CreateSessionRequest(), _ => { }, _ => { });
        channel.Answer(new FromServer { CreateSessionResponse = new() });
        // Answer reads the game-specific part of each message, so it is hooked in only when the
        // session exchange is over.
        channel.OnSent = Answer;
        decks = new DeckManager(new ZelmoraRequestService(comm));
    }

    public override void Dispose()
    {
        comm.Dispose();
        base.Dispose();
    }

    /// <summary>A backend that knows no deck yet.</summary>
    private void Answer(FromClient message)
    {
        var request = FromClientExtension.Parser.ParseFrom(message.GameSpecific.GameOpaqueData);
        asked.Add(request);
        // Whatever is not an update is answered as a request for a deck. acceptsDecks is read at
        // each answer, so a test can change it midway.
        var answer = request.UpdateDeckRequest is null
            ? new FromServerExtension { GetDeckResponse = new() { Failure = new() { Reason = GetDeckResponse.Types.Failure.Types.Reason.NoDeck } } }
            : new FromServerExtension { UpdateDeckResponse = acceptsDecks ? new() { Success = new() } : new() { Failure = new() } };
        channel.Answer(new FromServer { GameSpecific = new() { GameOpaqueData = answer.ToByteString() } });
    }

    [Fact]
    public void ANewPlayerGetsTheStartDeckWhichTheServerIsToldOnce()
    {
        var start = StartDecks.Create(ConfigurationService.Get<StartDeck>());
        var first = Loop.Run(decks.GetDeckAsync(0));
        Assert.True(first.IsSuccess);
        Assert.Equal(start.GetAllCards(), first.Deck!.GetAllCards());
        // The caller has his deck before the server is told, so the second request must be waited
        // for: asked[0] fetched, asked[1] updates.
        Assert.True(Loop.RunUntil(() => asked.Count == 2));
        var told = asked[1].UpdateDeckRequest.Deck;
        Assert.Equal(start.GetAllCards(), [.. told.Footballers, told.Goalkeeper]);

        // The kept deck comes back as the same object without a request. Only after Clear is the
        // server asked again, as asked[2].
        Assert.Same(first.Deck, Loop.Run(decks.GetDeckAsync(0)).Deck);
        Assert.Equal(2, asked.Count);
        decks.Clear();
        Loop.Run(decks.GetDeckAsync(0));
        Assert.NotNull(asked[2].GetDeckRequest);
    }

    [Fact]
    public void ARefusedDeckIsForgottenAndAnIncompleteOneNeverSent()
    {
        Loop.Run(decks.GetDeckAsync(0));
        Assert.True(Loop.RunUntil(() => asked.Count == 2));
        acceptsDecks = false;
        Assert.False(Loop.Run(decks.SaveDeckAsync(0)));
        Loop.Run(decks.GetDeckAsync(0));
        // asked[2] was the refused save, so a fetch at asked[3] shows that the deck was not kept.
        Assert.NotNull(asked[3].GetDeckRequest);

        // Deck 1 gets a single footballer, too few to be sent: the save fails without any request.
        decks.AddFootballer(1, 7);
        asked.Clear();
        Assert.False(Loop.Run(decks.SaveDeckAsync(1)));
        Assert.Empty(asked);
    }

    [Fact]
    public void NobodyGetsADeckWhileItIsSavedAndRefusedChangesAreGone()
    {
        var deck = Loop.Run(decks.GetDeckAsync(0)).Deck!;
        Assert.True(Loop.RunUntil(() => asked.Count == 2));
        // A clone is needed, as the swap below changes the manager's own deck. While the two are
        // equal, saving succeeds without a request.
        var former = deck.Clone();
        Assert.True(Loop.Run(decks.SaveChangesAsync(0, former)));
        Assert.Equal(2, asked.Count);

        decks.SwapFootballer(0, 0, 1);
        // With nobody answering, the save stays open, which leaves time to ask for the deck
        // meanwhile.
        channel.OnSent = null;
        var sent = channel.Sent.Count;
        var saving = decks.SaveChangesAsync(0, former);
        Assert.True(Loop.RunUntil(() => channel.Sent.Count > sent));
        var next = decks.GetDeckAsync(0);
        Loop.Step();
        Assert.False(next.IsCompleted);

        (acceptsDecks, channel.OnSent) = (false, Answer);
        // Hands the held request to the backend late and refused. It is still the last one sent,
        // because the waiting fetch has sent nothing.
        Answer(channel.Sent[^1]);
        Assert.False(Loop.Run(saving));
        // The waiting caller gets the cards from before the swap, not the refused ones.
        Assert.Equal(former.GetAllCards(), Loop.Run(next).Deck!.GetAllCards());
    }
}
