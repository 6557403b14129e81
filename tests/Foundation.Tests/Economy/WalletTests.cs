/*
 * Feeds serialized server messages to a wallet backend and checks what becomes of amounts, change
 * events, claimed transactions, prices and history. Most tests build a FromServer with Holding or
 * Changing and pass it through Receive; the backend then updates the wallet, whose OnChanged
 * handler writes to the heard list. A snapshot states the whole wallet, while an update states new
 * values for the products it names. The model supplies the products and transactions that the
 * tests look up by name.
 */
using System.Globalization;
using Foundation.Economy;
using Foundation.Net;
using Google.Protobuf;
using Wyx.Proto;
using Bought = Wyx.Proto.SoftPurchaseResponse.Types.result_enum;

namespace Foundation.Tests.Economy;

public sealed class WalletTests : ConfigStage
{
    private readonly ConfigurationWyxDataModelEntityProvider model = new();
    private readonly DefaultExternalWallet wallet;
    private readonly DefaultWyxServiceRemoteBackend backend;
    private readonly List<string> heard = [];

    public WalletTests()
    {
        wallet = new DefaultExternalWallet(model);
        backend = new DefaultWyxServiceRemoteBackend(model, wallet, null, null, null);
        // One entry per event, with its changes joined by spaces, so a message that raises no
        // event leaves no trace in the list. A first snapshot of 100 coins and 20 cash gives "coin
        // 0>100 cash 0>20".
        wallet.OnChanged += (_, changes) => heard.Add(string.Join(' ', changes.GetValues().Select(c => $"{c.Product.Name} {c.FromValue}>{c.Value}")));
    }

    public override void Dispose()
    {
        model.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The message goes through its bytes, so parsing is part of what is tested.
    /// </summary>
    private WyxUpdate? Receive(FromServer message) => backend.ReceiveMessage(0, message.ToByteArray(), null);

    private static global::Wyx.Proto.Wallet Holding(params (string Product, ulong Amount)[] products) => new()
    {
        WalletProducts = { products.Select(p => new WalletProduct { ProductId = p.Product, Properties = { new ProductProperty { PropertyId = "amount", Value = p.Amount } } }) },
    };

    /// <summary>
    /// The amount is the final value, not a difference: Changing("coin", 0) empties the coins.
    /// </summary>
    private static WalletUpdate Changing(string product, ulong amount) => new()
    {
        WalletProductChanges = { new WalletProductChange { ProductId = product, Changes = { new ProductPropertyChange { PropertyId = "amount", FinalValue = amount } } } },
    };

    /// <summary>
    /// Null means that the wallet has no value for the product, which is different from an amount
    /// of 0.
    /// </summary>
    private long? Amount(string product) => wallet.GetAmountValue(model.GetProduct(product))?.Value;

    [Fact]
    public void ASnapshotReplacesEverythingAndAnUpdateOnlyWhatItNames()
    {
        Receive(new() { Wallet = Holding(("coin", 100), ("cash", 20), ("from a later version", 5)) });
        // Repeats the known amounts without the product the model does not know. Nothing differs,
        // so no event is raised: four messages leave three entries in heard.
        Receive(new() { Wallet = Holding(("coin", 100), ("cash", 20)) });
        Receive(new() { WalletUpdate = Changing("coin", 0) });
        Assert.Equal((0L, 20L), (Amount("coin"), Amount("cash")));
        // Cash is missing from this snapshot, so it is reported as 20>0 and then reads as null
        // rather than 0.
        Receive(new() { Wallet = Holding(("coin", 7)) });
        Assert.Equal((7L, null), (Amount("coin"), Amount("cash")));
        Assert.Equal(["coin 0>100 cash 0>20", "coin 100>0", "coin 0>7 cash 20>0"], heard);
    }

    [Fact]
    public void WhatAPurchaseChangedIsTakenWhateverItsResultAndOnlySuccessesCountAsClaims()
    {
        var gift = model.GetTransaction("ftue_match02_reward")!;
        // Adding the number of the result to 50 gives each result its own amount: 52 for
        // InsufficientFunds and 50 for Ok.
        WyxUpdate Buy(Bought result) =>
            Receive(new() { SoftPurchaseRes = new() { SoftPurchaseId = gift.Name, Result = result, WalletUpdate = Changing("coin", 50 + (ulong)result) } })!;

        var refused = Buy(Bought.InsufficientFunds);
        Assert.Equal(new SoftPurchaseTransactionError(SoftPurchaseTransactionErrorType.InsufficientFunds), refused.TransactionResult!.Error);
        // The caller is told of no changes, although the wallet has already taken the 52 from the
        // refused purchase.
        Assert.Null(refused.Changes);
        Assert.Equal(52, Amount("coin"));
        Assert.False(backend.HasTransactionReachedLimit(gift));

        var done = Buy(Bought.Ok);
        Assert.True(done.TransactionResult!.Success);
        // The difference is counted from the refused purchase's amount: 50 - 52 = -2.
        Assert.Equal(-2, Assert.Single(done.Changes!.GetValues()).DeltaValue);
        Assert.True(backend.HasTransactionReachedLimit(gift));

        // A full state replaces the claims counted so far. It lists the gift with nothing but its
        // id, so the limit no longer counts as reached.
        Receive(new() { State = new() { Wallet = Holding(("coin", 50)), LimitedTransactions = new() { State = { new LimitedTransactions.Types.TransactionState { TransactionId = gift.Name } } } } });
        Assert.False(backend.HasTransactionReachedLimit(gift));
    }

    /// <summary>
    /// The wallet holds 110 coins: 60 + 50 just fits and 60 + 51 does not. A negative price is
    /// refused even though 5 - 5 adds up to 0, and an empty list of prices is affordable.
    /// </summary>
    [Theory]
    [InlineData(true, 60, 50)]
    [InlineData(false, 60, 51)]
    [InlineData(false, 5, -5)]
    [InlineData(true)]
    public void SeveralPricesOfOneProductAddUp(bool affordable, params int[] prices)
    {
        Receive(new() { Wallet = Holding(("coin", 110)) });
        Assert.Equal(affordable, wallet.CanAfford(prices.Select(price =>
            (IProductPropertyValue)new DefaultProductPropertyValue(model.GetProduct("coin")!, model.GetAmountProperty()!, price))));
    }

    [Theory]
    [InlineData("ludo_upgrade_level_2", "75")]
    [InlineData("ftue_match02_reward", "Price")]
    [InlineData("kickoff_bundle", "0.98$")]
    [InlineData("nothing of that name", "")]
    public void APriceIsWhatAButtonShows(string transaction, string price)
    {
        // The price is formatted as text, so the culture is fixed to keep a point as the decimal
        // separator in "0.98$".
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // The static helper receives no model, so this one is installed before the price is asked
        // for.
        WyxDataModelEntityProvider.Implementation = model;
        File.WriteAllText(Table(Content, "wyx.products_costs"), """
            [{ "cost_name": "ludo_upgrade_level_2", "product_name": "coin", "property_name": "amount", "value": 75 }]
            """);
        File.WriteAllText(Table(Content, "wyx.inapp_price_tier_locales"), """
            [{ "inapp_price_tier_name": "price_five", "currency_code": "USD", "amount": 0.985 }]
            """);
        Assert.Equal(price, WyxHelper.GetSinglePriceForTransaction(transaction));
    }

    [Fact]
    public void DamagedWalletBytesCostOnlyThemselves()
    {
        using var comm = DravikComm.CreateDravikComm(new FakeChannel(), new DravikMessageHandler(null));
        var receiver = new WyxMessageReceiver(comm, backend);
        // Both bytes announce a following byte that does not come, so parsing fails.
        Assert.False(receiver.TryReceiveMessage(ByteString.CopyFrom(0xff, 0xff), new Dravik.UserProto.WYX(), out _));
        // Empty bytes are a valid protobuf message with no field set, yet they are refused too.
        Assert.False(receiver.TryReceiveMessage(ByteString.Empty, new Dravik.UserProto.WYX(), out _));
        Assert.True(receiver.TryReceiveMessage(new FromServer { WalletUpdate = Changing("coin", 5) }.ToByteString(), new Dravik.UserProto.WYX(), out var update));
        Assert.Equal((5L, 1), (Amount("coin"), update!.Changes!.GetValues().Count));
    }

    [Fact]
    public void TheHistoryBeginsAfterTheSessionsOwnWallet()
    {
        // The history manager is given just the connection, so the wallet is put in the static
        // property before the manager is created.
        global::Foundation.Economy.Wallet.Implementation = wallet;
        var channel = new FakeChannel();
        using var comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(null));
        comm.SetupCommSettings(new CommSettings { DefaultCallbackLifetimeBehaviour = CallbackLifetimeBehaviour.Permanent });
        var history = new WalletHistoryManager(comm);
        // The second round starts from 107 coins and a snapshot of 200. That jump of 93 must not
        // show up in the history.
        foreach (var session in new ulong[] { 1, 2 })
        {
            channel.Receive(new() { CreateSessionResponse = new() });
            Receive(new() { Wallet = Holding(("coin", 100 * session)) });
            Loop.Step();
            Loop.Step();
            Assert.Null(history.GetProductHistory("coin"));
            Receive(new() { WalletUpdate = Changing("coin", 100 * session + 7) });
            Assert.Equal(7, Assert.Single(history.GetProductHistory("coin")!).DeltaValue);
            history.ForgetProductHistory("coin");
            // A forgotten product gives null again, not an empty list.
            Assert.Null(history.GetProductHistory("coin"));
        }
    }
}
