/*
 * Checks a purchase from the request to the server up to the reaction of the game. Service or
 * WyxHelper starts a transaction, the request lands in Sent, and Answer delivers a reply to the
 * request of the given number, counted from 1. The reply brings the wallet up to date and then
 * completes the task of whoever asked. Further tests cover purchases refused before anything is
 * sent, receipts of paid purchases, and the handler that turns a result into events and rewards.
 * Subscribers on the global dispatchers are removed by the tests that add them, since those
 * dispatchers are static.
 */
using Foundation.Core;
using Foundation.Economy;
using Wyx.Proto;
using Bought = Wyx.Proto.SoftPurchaseResponse.Types.result_enum;
using Redeemed = Wyx.Proto.InappPurchaseResponse.Types.result_enum;

namespace Foundation.Tests.Economy;

public sealed class PurchaseTests : PurchaseStage
{
    private const string Upgrade = "ludo_upgrade_level_2";

    private readonly List<string> heard = [];

    private static FromServer Sell(Bought result, long coinsLeft) =>
        new() { SoftPurchaseRes = new() { SoftPurchaseId = Upgrade, Result = result, WalletUpdate = Paid(coinsLeft) } };

    [Fact]
    public void AnAnswerReachesWalletThenEveryoneThenTheCaller()
    {
        Wallet.OnChanged += (_, _) => heard.Add("wallet");
        // The throwing handlers stand before steps that must still happen, so the list below also
        // proves that a failure in one listener stops neither the later steps nor the caller.
        Wallet.OnChanged += (_, _) => throw new InvalidOperationException("a broken counter");
        Service.OnUpdateEvent += update => heard.Add($"update {update.TransactionResult!.Success}");
        Service.OnUpdateEvent += _ => throw new InvalidOperationException("a broken screen");
        EventDispatcher.GlobalInstance.AddSubscriber(CurrencyUpdater.CurrencyUpdateEventId, (_, _) => heard.Add("counters"), this);

        var purchase = WyxHelper.PerformTransaction(Upgrade, result => heard.Add($"caller {result.Success}"), "deck", "why");
        Assert.Equal((Upgrade, "deck", "why"), (Sent[0].Message.SoftPurchaseReq.SoftPurchaseId, Sent[0].Message.SoftPurchaseReq.Placement, Sent[0].Context));
        Assert.Empty(heard);

        Answer(1, Sell(Bought.Ok, coinsLeft: 80));
        Assert.True(purchase.IsCompletedSuccessfully);
        Assert.Equal(["wallet", "update True", "counters", "caller True"], heard);
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
    }

    [Fact]
    public async Task EachCallerGetsHisOwnAnswerAndALostConnectionIsOne()
    {
        var (first, second, third) = (Start(), Start(), Start());
        // The second request is answered first: the number decides whose task completes, not the
        // order of replies.
        Answer(2, Sell(Bought.InsufficientFunds, coinsLeft: 90));
        Assert.Equal(new SoftPurchaseTransactionError(SoftPurchaseTransactionErrorType.InsufficientFunds), (await second).TransactionResult!.Error);
        Assert.False(first.IsCompleted);

        // Abandoning ends the two purchases still open with a plain error rather than leaving them
        // waiting.
        Backend.AbandonRequests();
        Assert.Equal(new SoftPurchaseTransactionError(), (await first).TransactionResult!.Error);
        Assert.False((await third).TransactionResult!.Success);

        IsConnected = false;
        Assert.False((await Start()).TransactionResult!.Success);

        Task<WyxUpdate> Start() => Service.StartTransaction(Model.GetTransaction(Upgrade), null);
    }

    [Fact]
    public void ASilentServerEndsAPurchaseAndItsLateAnswerStillCounts()
    {
        var purchase = Service.StartTransaction(Model.GetTransaction(Upgrade), null);
        // The purchase gives up within 31 seconds, and the state is then requested, since silence
        // does not tell whether the server has charged for it.
        Assert.False(Loop.Run(purchase, limit: 31).TransactionResult!.Success);
        Assert.NotNull(Sent[^1].Message.GetStateReq);
        // The number 1 still belongs to the purchase given up; its reply can no longer change that
        // task but sets the wallet to 80.
        Answer(1, Sell(Bought.Ok, coinsLeft: 80));
        Assert.Equal(80, WyxHelper.GetProductAmountInWallet("coin"));
    }

    /// <summary>
    /// The last column is the refusal expected, or null where the request is sent. The wallet
    /// affords 100 coins and not 101. A cost expression replaces the price: 900 becomes 100 and
    /// passes. A merge keeps the 50 coins and adds cards, which pass if only as many are asked as
    /// are held. A condition that is false gives UnsatisfiedCondition, while one that cannot be
    /// evaluated, or a cost that is a bare number or names an unknown product, gives
    /// ExpressionError.
    /// </summary>
    [Theory]
    [InlineData(100, null, null, null, null)]
    [InlineData(101, null, null, null, "InsufficientFunds")]
    [InlineData(0, null, null, 0, "TransactionLimitReached")]
    [InlineData(0, "_current[ludo,level] == 1", null, 1, null)]
    [InlineData(0, "_current[ludo,level] == 2", null, null, "UnsatisfiedCondition")]
    [InlineData(0, "_current[cash,amount] >= 0", null, null, "ExpressionError")]
    [InlineData(0, "_default[coin,amount] == 0", null, null, "ExpressionError")]
    [InlineData(0, "wyx::is_server_triggered()", null, null, "UnsatisfiedCondition")]
    [InlineData(0, "wyx::is_server_triggered(1)", null, null, "ExpressionError")]
    [InlineData(0, "wyx::other()", null, null, "ExpressionError")]
    [InlineData(900, null, "{[coin,amount]: 100}", null, null)]
    [InlineData(50, null, "std::merge(_default, {[ludo,cards]: 5})", null, "InsufficientFunds")]
    [InlineData(50, null, "std::merge(_default, {[ludo,cards]: _current[ludo,cards]})", null, null)]
    [InlineData(0, null, "{[nobody,cards]: 0}", null, "ExpressionError")]
    [InlineData(0, null, "5", null, "ExpressionError")]
    public async Task WhatCannotSucceedIsRefusedWithoutAsking(int coins, string? condition, string? cost, int? limit, string? error)
    {
        // Number 0 answers no request, as nothing has been sent yet. This state lists the deal
        // among the limited transactions before it is started.
        Answer(0, new() { State = new() { LimitedTransactions = new() { State = { new LimitedTransactions.Types.TransactionState { TransactionId = "deal" } } } } });
        var deal = new Deal(this, coins) { ConditionExpression = condition, CostOverrideExpression = cost, ClaimsLimit = limit };

        var answer = Service.StartTransaction(deal, null);
        Assert.Equal(error is null ? 1 : 0, Sent.Count);
        // An accepted purchase gets no reply here, so awaiting it would not end.
        if (error is null) return;
        var reason = (await answer).TransactionResult!.Error;
        Assert.Equal(error, reason is GeneralTransactionError general ? general.Type.ToString() : ((SoftPurchaseTransactionError)reason!).Type.ToString());
    }

    [Fact]
    public async Task WhoCannotPayLearnsHowMuchIsMissing()
    {
        GlobalEventDispatcher.AddSubscriber<WyxHelperEvents.OnNotEnoughCurrencyEvent>(e => heard.Add($"{e.ProductId} {e.Amount}"), this);
        // The upgrade costs 20 coins: with 7 in hand, 13 are reported missing, and with 20 further
        // down it can be paid.
        Hold(("coin", "amount", 7), ("ludo", "cards", 9));
        Assert.False(await WyxHelper.CheckIfEnoughCurrencyAndPerformTransaction(Upgrade, _ => heard.Add("called")));
        // An unknown or empty name fails through the callback instead of throwing.
        await WyxHelper.PerformTransaction("nothing of that name", result => heard.Add($"{result.Success}"));
        await WyxHelper.PerformTransaction("", result => heard.Add($"{result.Success}"));
        Assert.Equal(["coin 13", "False", "False"], heard);
        GlobalEventDispatcher.RemoveSubscriber(this);
        Hold(("coin", "amount", 20), ("ludo", "cards", 9));
        Assert.True(WyxHelper.HasEnoughCurrency(Upgrade, out _, out _));
    }

    /// <summary>
    /// In the last column true means that a success is kept until the store ends the purchase,
    /// false that a failure is, and null that neither is.
    /// </summary>
    [Theory]
    [InlineData(Redeemed.Ok, ProcessInAppPurchaseTransactionResult.Validated, true)]
    [InlineData(Redeemed.InvalidReceipt, ProcessInAppPurchaseTransactionResult.Invalidated, false)]
    [InlineData(Redeemed.TryAgainLater, ProcessInAppPurchaseTransactionResult.RetryLaterAutomatically, null)]
    [InlineData(Redeemed.UnknownFailureDontRetry, ProcessInAppPurchaseTransactionResult.NotProcessed, null)]
    public async Task TheAnswerToAPaidPurchaseIsHeldUntilTheStoreEndsIt(Redeemed answer, ProcessInAppPurchaseTransactionResult expected, bool? held)
    {
        var transaction = Model.GetTransaction("kickoff_bundle")!;
        var paid = new InAppPurchases.Transaction("kickoff", "token", false, null, null, new GooglePlayReceipt("{ }", "signed"), null);
        var check = Backend.ProcessInAppPurchaseTransaction(transaction, paid, null);
        Assert.Equal("signed", Sent[0].Message.InappPurchaseReq.Google.DataSignature.ToStringUtf8());
        Answer(1, new() { InappPurchaseRes = new() { InappPurchaseId = transaction.Name, Result = answer, WalletUpdate = Paid(500) } });

        Assert.Equal(expected, await check);
        // The wallet is updated whatever the verdict on the receipt.
        Assert.Equal(500, WyxHelper.GetProductAmountInWallet("coin"));
        Assert.Equal(held == true, Backend.ProcessInAppPurchaseSuccess(transaction, paid, null)?.TransactionResult!.Success ?? false);
        Assert.Equal(held == false, Backend.ProcessInAppPurchaseFailure(transaction, "kickoff", null, 0, null) is not null);
        // A kept success was handed out above and is not given twice.
        Assert.Null(Backend.ProcessInAppPurchaseSuccess(transaction, paid, null));
    }

    private sealed class Reactions(List<string> heard) : DefaultWalletUpdateActionsDelegate
    {
        public override void ProcessRewards(WyxUpdate update) => heard.Add("rewards");
        public override void ProcessFailedTransaction(WyxUpdate update) => heard.Add("failed");
    }

    [Fact]
    public void TheGameReactsToEachEndUnlessWhoeverBeganItDoes()
    {
        // The static ProcessWyxUpdate below works through this handler, though no variable holds
        // it.
        _ = new PendingPurchaseWyxUpdateHandler(new Reactions(heard));
        foreach (var id in (string[])["Success", "Cancelled", "Fail"])
        {
            EventDispatcher.GlobalInstance.AddSubscriber(
                $"TransactionPending{id}Event", (_, args) => heard.Add($"{id} {new EventArgumentsWrapper(args).TransactionId} {new EventArgumentsWrapper(args).FailType}"), id);
        }
        var deal = new Deal(this, 0);
        PendingPurchaseWyxUpdateHandler.SkipDefaultSuccessBehaviourForTransaction("deal");

        // A result without a transaction raises no event.
        End(new TransactionResult(null, true));
        End(new TransactionResult(deal, false, new SoftPurchaseTransactionError(SoftPurchaseTransactionErrorType.InsufficientFunds)));
        // The skip asked for before the failure no longer holds here, so the rewards are
        // processed.
        End(new TransactionResult(deal, true));
        PendingPurchaseWyxUpdateHandler.SkipDefaultFailureBehaviourForTransaction("deal");
        End(new TransactionResult(deal, false, new InAppPurchaseTransactionError(InAppPurchaseTransactionErrorType.Cancelled)));
        // The failure skip does not last either: the cancelled purchase before stayed without
        // "failed", and this one gets it.
        End(new TransactionResult(deal, false));
        Assert.Equal(["Fail deal INSUFFICIENT_FUNDS", "failed", "Success deal ERROR", "rewards", "Cancelled deal ERROR", "Fail deal ERROR", "failed"], heard);
        foreach (var id in (string[])["Success", "Cancelled", "Fail"]) EventDispatcher.GlobalInstance.RemoveSubscriber(id);

        static void End(TransactionResult result) => PendingPurchaseWyxUpdateHandler.ProcessWyxUpdate(new WyxUpdate(result));
    }
}
