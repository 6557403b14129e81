/*
 * Runs the unlocking of footballers against a wallet service and a deck backend that are both
 * played by the test class. Store and Hold set the deck and the wallet, and TryUnlockAll then buys
 * what the cards allow and puts newcomers into the deck. Purchases come in through
 * StartTransaction and deck messages through AnswerDeck, which leave their traces in bought,
 * stored and saves for the tests to compare.
 */
using Dravik.UserProto;
using Foundation.Economy;
using Foundation.Net;
using Game.Footballers;
using Google.Protobuf;
using Zelmora.Dravik.UserProto;

namespace Game.Tests.Footballers;

/// <summary>A wallet that sells every unlocking but one, and a backend that keeps a deck.</summary>
public sealed class UnlockTests : FootballerStage, IWyxService
{
    private const string NotForSale = "kenzo_unlock";

    private readonly List<string> bought = [];
    private readonly DeckManager decks;
    private readonly FootballerUnlockManager unlocks;
    private Deck stored = new();
    private int saves;

    public UnlockTests()
    {
        WyxService.Implementation = this;
        decks = new DeckManager(new ZelmoraRequestService(Comm));
        unlocks = new FootballerUnlockManager(decks);
        Channel.OnSent = AnswerDeck;
    }

    /// <summary>
    /// The empty accessors let callers subscribe, but nobody is notified.
    /// </summary>
    public event OnUpdateEventHandler? OnUpdateEvent { add { } remove { } }

    public bool CanPerformTransaction(ITransaction transaction, out ITransactionError? error) => throw new NotSupportedException();

    public bool HasTransactionReachedLimit(ITransaction? transaction, out ITransactionError? error) => throw new NotSupportedException();

    public bool TryGetRealPriceStringForProduct(string productId, out string price) => (price = "") != "";

    public Func<string, ITransaction?>? DefaultTransactionCallback { get; set; }

    public Task<RegisterResult> RegisterInAppSkus(IEnumerable<ITransaction>? transactions) => Task.FromResult(new RegisterResult([], [], []));

    public async Task<WyxUpdate> StartTransaction(ITransaction? transaction, AssociatedData? associatedData)
    {
        // Waiting a frame makes the purchase finish later than the call, so the caller has to
        // await it. A refused purchase is recorded in bought as well.
        await Engine.Wait.NextFrame();
        bought.Add(transaction!.Name);
        return new WyxUpdate(new TransactionResult(transaction, transaction.Name != NotForSale), null);
    }

    /// <summary>
    /// An update replaces the stored deck, adds one to saves and gets an empty success. Any other
    /// message is answered with the deck as stored, so a read after an update returns the new one.
    /// </summary>
    private void AnswerDeck(FromClient message)
    {
        var request = FromClientExtension.Parser.ParseFrom(message.GameSpecific.GameOpaqueData);
        if (request.UpdateDeckRequest is { } update) (stored, saves) = (update.Deck, saves + 1);
        var answer = request.UpdateDeckRequest is null
            ? new FromServerExtension { GetDeckResponse = new() { Success = new() { Deck = stored } } }
            : new FromServerExtension { UpdateDeckResponse = new() { Success = new() } };
        Channel.Answer(new FromServer { GameSpecific = new() { GameOpaqueData = answer.ToByteString() } });
    }

    private void Store(string keeper, params string[] footballers) =>
        stored = new Deck { Goalkeeper = Named(keeper).Id, Footballers = { footballers.Select(name => Named(name).Id) } };

    private IEnumerable<string> Line => stored.Footballers.Select(id => All.GetFootballerById(id)!.ProductName);

    [Fact]
    public void NewcomersFillTheDeckForwardsFirst()
    {
        Store("ludo", "borz", "yumi", "wendal", "petrik", "nimba", "pelle", "duko", "sorcha");
        // The order of the wallet's products: the keeper and whoever is refused take no place, and one forward too many stays outside.
        Hold(("ludo", "level", 1), ("bram", "cards", 3), ("kofo", "cards", 1), ("kenzo", "cards", 2), ("vesk", "cards", 1), ("marlo", "cards", 1));
        Assert.True(Loop.Run(unlocks.TryUnlockAll()));
        Assert.Equal(["bram_unlock", "kofo_unlock", "kenzo_unlock", "vesk_unlock", "marlo_unlock"], bought);
        // Eight stored footballers plus kofo and vesk make ten, which leaves no place for marlo.
        // Those who were there keep their order within their group: yumi, nimba, sorcha and borz,
        // wendal, petrik, duko stand as they did in the stored deck.
        Assert.Equal(["pelle", "kofo", "vesk", "yumi", "nimba", "sorcha", "borz", "wendal", "petrik", "duko"], Line);
        // Both newcomers go out in a single update, not one for each purchase.
        Assert.Equal(1, saves);

        // The player's own order stays.
        decks.SwapFootballer(0, 0, 9);
        Hold(("ludo", "level", 1));
        Assert.True(Loop.Run(unlocks.TryUnlockAll()));
        // With nothing left to unlock the call still succeeds, and neither the swap nor the second
        // pass has sent a deck by now.
        Assert.Equal(1, saves);
    }

    [Fact]
    public void WithoutFootballersOrWithoutADeckThereIsNothingToPlayWith()
    {
        Hold();
        Assert.False(Loop.Run(unlocks.TryUnlockAll()));
        // Now somebody is owned, so the failure comes from the deck that can't be fetched and not
        // from an empty wallet.
        Channel.Break();
        Hold(("pelle", "level", 1));
        Assert.False(Loop.Run(unlocks.TryUnlockAll()));
        Assert.Equal((0, 0), (bought.Count, saves));
    }
}
