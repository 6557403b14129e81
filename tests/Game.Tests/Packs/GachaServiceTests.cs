/*
 * Checks what SoccerGachaService makes of the server's answers: the rewards of a pack, their
 * order, the wallet and the slots. The constructor hooks the fake channel so that each message
 * with a Gacha part gets the current answer back at once; a test sets that field before it opens a
 * pack. Pack, Refund and Update build the answers as nested bytes, with a wallet update inside the
 * details inside the response. Amounts reduces the rewards to pairs that can be compared.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Game.Footballers;
using Game.Packs;
using Game.Tests.Footballers;
using Google.Protobuf;
using Rules.Footballers;
using VyGacha.Proto;
using Zelmora.Dravik.UserProto;
using Wallets = Wyx.Proto;

namespace Game.Tests.Packs;

public sealed class GachaServiceTests : FootballerStage
{
    private readonly SoccerGachaService service;

    /// <summary>What the server says to the next pack.</summary>
    private chest_open_response answer = new();

    public GachaServiceTests()
    {
        var looks = DataAsset.Create<FootballerCardVisuals>();
        // One visual for each rarity, so that the factory has looks for whatever card a pack
        // brings.
        looks.Values.AddRange(Enum.GetValues<CardRarity>().Select(rarity => DataAsset.Create<FootballerCardVisual>().With("Rarity", rarity)));
        var cards = new SceneObject("cards").AddComponent<FootballerCardFactory>().With("cardVisuals", looks);
        cards.Owner.AddComponent<GameplayDeckManager>().With("CardFactory", cards);
        service = new SoccerGachaService(Comm, new ServerTimestampConverter(Comm), new WyxMessageReceiver(Comm, Backend), new SceneObject("states").AddComponent<ZoStatesManager>());
        Channel.OnSent = message =>
        {
            // Requests of other kinds stay unanswered here. The field is read when a message is
            // sent, so a test can change the answer between two packs.
            if (message.Gacha is null) return;
            Say(new server_response { ProductChestOpenResponseData = new() { OpenResponse = answer } });
        };
    }

    [Fact]
    public void CoinsComeFirstAndNewFootballersLastBeforeWhatWasExchanged()
    {
        // What the player owns beforehand decides what is new: ludo, bram and suvi have a level,
        // while marlo and oskar are missing.
        Hold(("coin", "amount", 20), ("pack_fan", "amount", 1), ("ludo", "level", 1), ("ludo", "cards", 4), ("bram", "level", 12), ("bram", "cards", 0), ("suvi", "level", 1));
        // Each change names a product, a property, the difference and the final value. The refunds
        // say which cards were exchanged and for how many coins.
        answer = Pack([Refund("bram", 3, 50), Refund("oskar", 2, 30)],
            ("marlo", "cards", 3, 3), ("ludo", "cards", 2, 6), ("cash", "amount", 10, 10), ("oskar", "cards", 4, 4), ("coin", "amount", 180, 200), ("pack_fan", "amount", -1, 0));
        var opened = Loop.Run(service.OpenGachaCardPackAsync(["pack_fan"]));
        // The 180 coins include 50 and 30 from the refunds, so 180 - 80 = 100 remain as the pack's
        // own. Oskar shows 4 kept and 2 exchanged cards, 6 in all, and bram only his 3 exchanged
        // ones. The spent pack, with its difference of -1, is no reward.
        Assert.Equal([("coin", 100), ("cash", 10), ("ludo", 2), ("marlo", 3), ("bram", 3), ("oskar", 6)], Amounts(Assert.Single(opened)));
        Assert.True(opened[0].Rewards[3] is FootballerGachaCardData { IsNew: true } && opened[0].Rewards[5] is FootballerGachaCardData { IsDuplicate: true, CoinsRefund: 30 });
        Assert.Equal((200, 0), (WyxHelper.GetProductAmountInWallet("coin"), WyxHelper.GetProductAmountInWallet("pack_fan")));
        // The remembered rewards end before the exchanged cards, and the coins stay at 100 without
        // the refunds.
        Assert.Equal([("coin", 100), ("cash", 10), ("ludo", 2), ("marlo", 3)], Amounts(service.GetLastGachaRewards()));

        // Of the next pack no coins are for cards.
        answer = Pack([], ("coin", "amount", 50, 250));
        Assert.Equal([("coin", 50)], Amounts(Assert.Single(Loop.Run(service.OpenGachaCardPackAsync(["pack_fan"])))));
    }

    [Fact]
    public void WhatTheServerRefusesBringsNothing()
    {
        answer = new() { Result = chest_open_response.Types.result_type.InsufficientFunds };
        // A refusal gives no pack at all, even though two were asked for. The successful answer
        // without content further down gives one pack with no rewards.
        Assert.Empty(Loop.Run(service.OpenGachaCardPackAsync(["pack_fan", "pack_fan"])));
        Assert.Empty(service.GetLastGachaRewards().Rewards);
        answer = new() { SuccessData = new() { Details = new GachaOpenSuccessDetails().ToByteString() } };
        Assert.Empty(Assert.Single(Loop.Run(service.OpenGachaCardPackAsync(["pack_fan"]))).Rewards);

        // Without an answer, only the wallet tells whether it was opened.
        Channel.OnSent = null;
        // The call has to give up by itself within the limit, and what it sends afterwards is a
        // request for the state of the wallet.
        Assert.Empty(Loop.Run(service.OpenGachaCardPackAsync(["pack_fan"]), limit: 31));
        Assert.NotNull(Assert.Single(Sent).Message.GetStateReq);
    }

    [Fact]
    public void SlotsFollowTheServiceAndUnlockWhenTheirTimeHasPassed()
    {
        Say(new server_response
        {
            GetSlotsResponseData = new()
            {
                Slots = new()
                {
                    Slots =
                    {
                        new chest_slot { Index = 1, State = new() { Locked = new() { ChestId = "wood", TimeToUnlock = 60 } } },
                        new chest_slot { Index = 2, State = new() { Unlocking = new() { ChestId = "iron", UnlockTimestamp = 1 } } },
                        new chest_slot { Index = 7, State = new() { Free = new() } },
                    },
                },
            },
        });
        var slots = service.GachaSlotsController!;
        // While a slot is locked, UnlockingTimestamp carries the time it takes to unlock, here 60,
        // and not a point in time.
        Assert.Equal((GachaSlotState.Locked, 60, false), (slots.GetGachaSlotInfo(1)!.GachaSlotState, slots.GetGachaSlotInfo(1)!.UnlockingTimestamp, slots.GetGachaSlotInfo(1)!.HasSeenFirstTime));
        Assert.Equal(GachaSlotState.Unlocking, slots.GetGachaSlotInfo(2)!.GachaSlotState);
        // Right after the message the slot still reads as Unlocking, although its timestamp of 1
        // has passed; it opens only as the loop runs.
        Loop.RunUntil(() => slots.GetGachaSlotInfo(2)!.GachaSlotState == GachaSlotState.Open, limit: 5);
        // Slot 3 is not named in the message and still reads as Free.
        Assert.Equal(("iron", GachaSlotState.Open, GachaSlotState.Free), (slots.GetGachaSlotInfo(2)!.GachaId, slots.GetGachaSlotInfo(2)!.GachaSlotState, slots.GetGachaSlotInfo(3)!.GachaSlotState));
    }

    [Fact]
    public void PackContentsAddUpWhatIsCertainAndKnowNoMissingRange()
    {
        // Both bounds of a range are equal where the amount is certain, as with 400 cards and 2000
        // coins. The missing range for cash reads as 0 to 0 instead of failing, whereas an unknown
        // pack throws with its name in the message.
        var star = SoccerGachaPack.GetGachaPackContents("star_pack_3");
        Assert.Equal(("@star_pack_3", "pack_star", 40, 8, 1), (star.PackName, star.PackAsset, star.RareCardAmount, star.EpicCardAmount, star.LegendaryCardAmount));
        Assert.Equal(((400, 400), (2000, 2000), (0, 0)), (star.MinMaxCardAmount, star.MinMaxCoins, star.MinMaxCash));
        Assert.Contains("no_pack", Assert.Throws<ArgumentException>(() => SoccerGachaPack.GetGachaPackContents("no_pack")).Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// Keeps the order of the rewards, so comparing with a list also checks how they are sorted.
    /// </summary>
    private static IEnumerable<(string, int)> Amounts(GachaPackRewards rewards) => rewards.Rewards.Select(card => (card.ProductId, card.Amount));

    private void Say(server_response response) => Channel.Answer(new FromServer { Gacha = new Gacha { GachaOpaqueData = response.ToByteString() } });

    /// <summary>
    /// Details is a bytes field, so the success details are serialized on their own before they go
    /// into the response.
    /// </summary>
    private static chest_open_response Pack(Refund[] refunds, params (string Product, string Property, long Delta, long Final)[] changes) => new()
    {
        SuccessData = new() { Details = new GachaOpenSuccessDetails { Refunds = { refunds }, WyxOpaqueData = Update(changes) }.ToByteString() },
    };

    /// <summary>
    /// Cards leave in one update and coins arrive in the other. Both have a final value of 0, yet
    /// the wallet must end at the 200 coins of the pack's own update, so these values must not
    /// reach it.
    /// </summary>
    private static Refund Refund(string footballer, int cards, int coins) =>
        new() { WyxOpaqueDataFrom = Update((footballer, "cards", -cards, 0)), WyxOpaqueDataTo = Update(("coin", "amount", coins, 0)) };

    /// <summary>
    /// Each tuple becomes a product change of its own, even if a product appears twice. The
    /// difference may be negative, but the final value is cast to ulong and must not be.
    /// </summary>
    private static ByteString Update(params (string Product, string Property, long Delta, long Final)[] changes) => new Wallets.FromServer
    {
        WalletUpdate = new()
        {
            WalletProductChanges = { changes.Select(change => new Wallets.WalletProductChange { ProductId = change.Product, Changes = { new Wallets.ProductPropertyChange { PropertyId = change.Property, Delta = change.Delta, FinalValue = (ulong)change.Final } } }) },
        },
    }.ToByteString();
}
