/*
 * Plays the store itself and checks that a payment is granted and reported once through several
 * kinds of trouble. The constructor installs the test as the plug-in, so the service's calls land
 * in the IStorePlugIn members at the end, and the tests speak for the store through Listener. Buy
 * starts a purchase, PerformPurchase counts it in paid, and PurchaseComplete makes the service
 * send the receipt to the server. Grant then answers for the server, after which the token arrives
 * in finished and the update in told.
 */
using Foundation.Core;
using Foundation.Economy;
using Wyx.Proto;
using Checked = Wyx.Proto.InappPurchaseResponse.Types.result_enum;

namespace Foundation.Tests.Economy;

/// <summary>Something is paid in a store: once, and granted once, whatever happens between.</summary>
public sealed class StoreTests : PurchaseStage, IStorePlugIn
{
    private const string Cash = "handful_of_cash";

    private readonly List<(string? Name, bool Success)> told = [];
    private readonly List<string> finished = [];
    private int paid;

    public StoreTests()
    {
        InAppPurchasesBindings.PlugIn = this;
        Service.OnUpdateEvent += Note;
    }

    public IStorePlugInListener? Listener { get; set; }

    private static PluginTransaction Bought => new("token", Cash, "data", "signature", "order");

    public override void Dispose()
    {
        // The binding is static, so it must let go of this test before the stage is taken down.
        InAppPurchasesBindings.PlugIn = null;
        base.Dispose();
    }

    private void Note(WyxUpdate update) => told.Add((update.TransactionResult?.Transaction?.Name, update.TransactionResult?.Success == true));

    private Task<WyxUpdate> Buy() => Service.StartTransaction(WyxHelper.GetTransaction(Cash), new AssociatedData(null, "shop"));

    /// <summary>
    /// Requests count from 1, so Sent.Count names the latest one.
    /// </summary>
    private void Grant(int request, Checked result = Checked.Ok) => Answer((ulong)request, new FromServer
    {
        InappPurchaseRes = new() { InappPurchaseId = Cash, Result = result, WalletUpdate = Paid(100) },
    });

    [Fact]
    public void APurchaseIsGrantedBeforeItIsFinishedAndToldOnce()
    {
        var purchase = Buy();
        Listener!.PurchaseComplete(Bought);
        // The token must wait for the grant: a store does not deliver a finished purchase again,
        // so finishing first could lose it.
        Assert.Empty(finished);
        Assert.False(purchase.IsCompleted);
        Assert.Equal(("1,234.50", "USD"), (Sent[^1].Message.InappPurchaseReq.LocalPrice, Sent[^1].Message.InappPurchaseReq.LocalCurrency));
        Grant(Sent.Count);
        Assert.Equal(["token"], finished);
        Assert.True(Loop.Run(purchase).TransactionResult!.Success);

        // The store has not noticed, and brings it again.
        var asked = Sent.Count;
        Listener.PurchaseComplete(Bought);
        // The token is known as granted, so the second delivery sends no request and is only
        // finished again, which makes two entries.
        Assert.Equal((asked, 2), (Sent.Count, finished.Count));
        Assert.Equal([(Cash, true)], told);

        var next = Buy();
        // Another token is another payment, even for the same product, and goes through the check.
        Listener.PurchaseComplete(Bought with { Token = "next token" });
        Grant(Sent.Count);
        Assert.True(Loop.Run(next).TransactionResult!.Success);
    }

    [Fact]
    public void APurchaseThatComesTwiceBeforeItIsCheckedIsToldOnce()
    {
        var purchase = Buy();
        Listener!.PurchaseComplete(Bought);
        Listener.PurchaseComplete(Bought);
        // Both deliveries went to the server, as neither was granted yet. The answer to the first
        // settles the purchase, and the second adds neither a finish nor a report.
        Grant(1);
        Grant(2);
        Assert.True(Loop.Run(purchase).TransactionResult!.Success);
        Assert.Equal(["token"], finished);
        Assert.Equal([(Cash, true)], told);
    }

    [Fact]
    public void WhoeverWaitsLearnsOfARefusal()
    {
        var (cancelled, failed) = (Buy(), Buy());
        // Two purchases of one product wait; each refusal ends the one that has waited longest.
        Listener!.PurchaseCancelled(Cash);
        Listener.PurchaseFailed(Cash, 7, "no network");
        Assert.Equal(new InAppPurchaseTransactionError(InAppPurchaseTransactionErrorType.Cancelled), Loop.Run(cancelled).TransactionResult!.Error);
        Assert.Equal(new InAppPurchaseTransactionError(7, "no network"), Loop.Run(failed).TransactionResult!.Error);
        Assert.Equal([(Cash, false), (Cash, false)], told);

        var refused = Buy();
        Listener.PurchaseComplete(Bought);
        Grant(Sent.Count, Checked.InvalidReceipt);
        Assert.Equal(new InAppPurchaseTransactionError(InAppPurchaseTransactionErrorType.InvalidReceipt), Loop.Run(refused).TransactionResult!.Error);
    }

    /// <summary>The purchase stays with the store, but its button must not stay dead until the next start, nor sell it once more.</summary>
    [Fact]
    public void AReceiptThatTheServerCannotCheckIsTriedAgainWithTheNextPress()
    {
        var purchase = Buy();
        Listener!.PurchaseComplete(Bought);
        Grant(Sent.Count, Checked.UnknownFailureDontRetry);
        Assert.True(Loop.Run(purchase).TransactionResult!.IsPaidButNotGranted);
        // Unfinished, so the store still holds the payment; untold, so listeners do not take it
        // for a failure.
        Assert.Empty(finished);
        Assert.Empty(told);

        // This press sends the receipt again instead of asking the store, which is why paid stays
        // at 1.
        purchase = Buy();
        Grant(Sent.Count);
        Assert.True(Loop.Run(purchase).TransactionResult!.Success);
        Assert.Equal(["token"], finished);
        Assert.Equal(1, paid);
    }

    [Fact]
    public void WhoeverBuysDoesNotWaitForARestoredPurchase()
    {
        Listener!.PurchaseRestored(Bought with { IsRestore = true });
        Grant(Sent.Count, Checked.UnknownFailureDontRetry);
        Buy().ContinueWith(static _ => { });
        // The restored purchase was left unchecked too, but here the store is asked: a new payment
        // does not lean on a restored one.
        Assert.Equal(1, paid);
    }

    /// <summary>Paid, and then the game died: the store delivers again, and the purchase still knows what it was for.</summary>
    [Fact]
    public void APurchaseThatOutlivesTheGameIsGrantedAtTheNextStart()
    {
        Buy().ContinueWith(static _ => { });
        Service.Dispose();
        // A purchases service of its own makes this a fresh start, with the persistence carried
        // over. Note was bound to the disposed service and has to be added again.
        using var next = new DefaultWyxService(Model, Backend, new DefaultInAppPurchasesService(PersistenceService.Implementation), UserService.Implementation);
        next.OnUpdateEvent += Note;
        Listener!.PurchaseComplete(Bought);
        Grant(Sent.Count);
        Assert.Equal([(Cash, true)], told);
        Assert.Equal(["token"], finished);
    }

    [Fact]
    public void TheServerIsAskedAgainUntilItKnows()
    {
        IsConnected = false;
        EngineThreadDispatcher.Invoke(() => Listener!.PurchaseComplete(Bought), false);
        Assert.True(Loop.RunUntil(() => Refused == 2));
        IsConnected = true;
        Assert.True(Loop.RunUntil(() => Sent.Count == 1));
        // It hears him and stays silent: he asks for the wallet, and then for the same again.
        Assert.True(Loop.RunUntil(() => Sent.Count == 3, limit: 40));
        // The reply to the first attempt comes after it was given up and finishes nothing; the
        // third request, which repeats the purchase, is the one that counts.
        Grant(1);
        Assert.Empty(finished);
        Grant(3);
        Assert.True(Loop.RunUntil(() => finished.Count == 1));
        Assert.Equal([(Cash, true)], told);
    }

    [Fact]
    public async Task WhatLacksAServiceFailsAndSaysSo()
    {
        var (deal, bundle) = (Model.GetTransaction("ludo_upgrade_level_2")!, Model.GetTransaction(Cash)!);
        // Each service lacks something else: alone has nothing, unsold has no store, and empty has
        // nothing but the store.
        using var alone = new DefaultWyxService(null, null, null, null);
        using var unsold = new DefaultWyxService(Model, Backend, null, null);
        using var empty = new DefaultWyxService(null, null, Purchases, null);
        var invalid = new GeneralTransactionError(GeneralTransactionErrorType.InvalidSetup);
        Assert.Equal(invalid, (await alone.StartTransaction(deal, null)).TransactionResult!.Error);
        Assert.Equal(invalid, (await unsold.StartTransaction(bundle, null)).TransactionResult!.Error);
        // False does not mean that the deal is open here; the error has to be read with it.
        Assert.False(alone.HasTransactionReachedLimit(deal, out var error));
        Assert.Equal(invalid, error);
        Assert.False(unsold.TryGetRealPriceStringForProduct(Cash, out _));
        Assert.Equal("In-App purchases service not available", (await unsold.RegisterInAppSkus(null)).Error);
        Assert.Equal("Entity provider not available", (await empty.RegisterInAppSkus(null)).Error);
    }

    [Fact]
    public void AResultTellsWhatTheStoreAskedFor()
    {
        // The result takes the local price from this static service, which asks the plug-in:
        // 1234.5 and USD are the answers given at the end of the class.
        InAppPurchasesService.Implementation = Purchases;
        var bought = new InAppPurchases.Transaction(Cash, "token", false, null, null, null, null);
        var result = new InAppPurchaseTransactionResult(Model.GetTransaction(Cash), bought, true);
        Assert.Equal((bought, 1234.5, "USD", 0.99), (result.InAppPurchaseTransaction, result.LocalPrice, result.LocalCurrencyCode, Math.Round(result.DefaultPrice!.Value, 2)));
    }

    /// <summary>Each refusal makes room for the next request, and an answer that nobody waits for is lost.</summary>
    [Fact]
    public void ThisStoreRefusesToTellWhatItPromotes()
    {
        var store = new DefaultInAppPurchasesService(PersistenceService.Implementation);
        store.OnFetchStorePromotionOrder([Cash]);
        store.OnFetchStoreProductsVisibility([new(Cash, PromotionVisibility.Hide)]);
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal(new(null, "Request to fetch promotion order denied"), Loop.Run(store.FetchProductStorePromotionOrder()));
            Assert.Equal(new(null, "Request to fetch products visibility denied"), Loop.Run(store.FetchProductStoreVisibility()));
        }
    }

    /// <summary>
    /// One form names its fields, and its marker for null gives no context. The other is a list
    /// with the transaction second and the context third, and an empty list gives nothing. Text
    /// without a known prefix is the transaction name itself. With neither context nor placement
    /// there is no AssociatedData at all.
    /// </summary>
    [Theory]
    [InlineData("||*M*A*G*I*C*||{\"version\":\"V1\",\"transactionId\":\"x\",\"context\":\"\\\\*N*U*L*L*//\",\"placement\":\"shop\"}", "x", null, "shop")]
    [InlineData("||M*A*G*I*C||{\"elements\":[\"\",\"x\",\"why\"]}", "x", "why", null)]
    [InlineData("||M*A*G*I*C||{\"elements\":[]}", null, null, null)]
    [InlineData("x", "x", null, null)]
    [InlineData(null, null, null, null)]
    public void PayloadsOfAllVersionsAreRead(string? payload, string? transaction, string? context, string? placement) =>
        Assert.Equal((transaction, context is null && placement is null ? null : new AssociatedData(context, placement)), PurchasePayload.Read(payload));

    bool IStorePlugIn.RegisterProducts(string[] nonConsumableIds, string[] consumableIds, string[] subscriptionIds)
    {
        Listener!.RegisterProductsComplete(consumableIds);
        return true;
    }

    PurchaseRequestResult IStorePlugIn.PerformPurchase(string productId, string? accountId)
    {
        // Only counts and accepts: whether the payment completes, fails or is cancelled is
        // reported later by the test through Listener.
        paid++;
        return PurchaseRequestResult.OK;
    }

    void IStorePlugIn.FinishTransaction(string token)
    {
        // What it has finished before, it does not know any more.
        var isKnown = !finished.Contains(token);
        // Added after the look above, or no token would count as known. A token seen before gets
        // no FinishPurchaseComplete.
        finished.Add(token);
        if (isKnown) Listener!.FinishPurchaseComplete(Cash);
    }

    void IStorePlugIn.RestorePurchases() { }
    void IStorePlugIn.ForceUpdate() { }
    bool IStorePlugIn.IsProductInHistory(string productId) => false;
    /// <summary>
    /// GetPrice, GetCurrencyCode and GetPriceString describe one and the same price, so they must
    /// be changed together.
    /// </summary>
    double IStorePlugIn.GetPrice(string productId) => 1234.5;
    string IStorePlugIn.GetCurrencyCode(string productId) => "USD";
    string IStorePlugIn.GetPriceString(string productId) => "$1,234.50";
}
