/*
 * Answers the wallet requests packed into a player's message: the full state, a purchase with the
 * game's own means, or a purchase paid in a store. Both kinds of purchase go through the account's
 * Perform, are saved with the record, and are answered with the wallet's pending changes. Store
 * purchases first have to pass the receipt checks in Redeem, which also remember each token so
 * that it is granted once.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Connections;
using Rules.Configuration;
using Rules.Economy;
using Rules.Wyx;
using RedeemResult = Wyx.Proto.InappPurchaseResponse.Types.result_enum;
using Wallet = Wyx.Proto;

namespace LocalServer.Services;

/// <summary>Tells a player what he owns, and sells him what the shop has.</summary>
internal sealed class WalletService(World world)
{
    public FromServer? Handle(Session session, FromClient message)
    {
        var request = Wallet.FromClient.Parser.ParseFrom(message.Wyx.WyxOpaqueData);
        var answer = request.ForCase switch
        {
            Wallet.FromClient.ForOneofCase.GetStateReq => WalletMessages.State(session.Account),
            Wallet.FromClient.ForOneofCase.SoftPurchaseReq => new Wallet.FromServer { SoftPurchaseRes = Purchase(session, request.SoftPurchaseReq.SoftPurchaseId) },
            Wallet.FromClient.ForOneofCase.InappPurchaseReq => new Wallet.FromServer { InappPurchaseRes = Redeem(session, request.InappPurchaseReq) },
            _ => null,
        };
        return answer is null ? null : new FromServer { Wyx = new WYX { WyxOpaqueData = answer.ToByteString() } };
    }

    /// <summary>Grants what a store has sold.</summary>
    private Wallet.InappPurchaseResponse Redeem(Session session, Wallet.InappPurchaseRequest request)
    {
        var (account, name) = (session.Account, request.InappPurchaseId);
        // Initializers run in the order written. Result must stay above WalletUpdate, as redeeming
        // creates the changes that TakeUpdate then collects.
        return new()
        {
            InappPurchaseId = name,
            Result = world.Economy.FindTrade(name) is { IsPaidInStore: true } trade ? Redeem(session, trade, request.Google) : RedeemResult.UnknownId,
            WalletUpdate = WalletMessages.TakeUpdate(account),
        };
    }

    /// <summary>
    /// The order of checks matters: the receipt is verified before its contents are used, and a
    /// known token returns before anything is granted. A repeat by the same buyer thus gets Ok
    /// without a second grant.
    /// </summary>
    private RedeemResult Redeem(Session session, Trade trade, Wallet.InappPurchaseRequest.Types.GooglePurchase? receipt)
    {
        if (receipt is null || world.Receipts.Verify(receipt.Data.Span, receipt.DataSignature.ToStringUtf8()) is not var (product, token, payer)) return RedeemResult.InvalidReceipt;
        // Somebody else plays there now. The client asks again, until he who has paid is back.
        if (payer is not null && payer != session.Record.Id) return RedeemResult.TryAgainLater;
        // The client repeats itself when it has not heard the answer.
        if (world.Store.FindBuyer(token) is { } buyer) return buyer == session.Record.Id ? RedeemResult.Ok : RedeemResult.InvalidReceipt;
        // The client names the trade, the receipt names the product. Without this comparison, a
        // receipt for one product could be used to claim another.
        if (world.Tables.Get<InappCosts>()[trade.Row.CostName!].InappName != product) return RedeemResult.InvalidReceipt;
        // The token is not yet stored here, so a trade that fails does not use up the receipt.
        if (session.Account.Perform(trade.Row.Name, isPaid: true) != TradeOutcome.Done) return RedeemResult.InvalidReceipt;
        // Token and goods are stored together. If only the token were kept, a repeated request
        // would hear Ok although the saved record lacked the goods.
        world.Store.InTransaction(() =>
        {
            world.Store.AddPurchase(token, session.Record.Id);
            world.Store.Save(session.Record);
        });
        return RedeemResult.Ok;
    }

    private Wallet.SoftPurchaseResponse Purchase(Session session, string transaction)
    {
        // The record is saved whatever the outcome; the outcome only selects the result code.
        // Anything not listed below tells the client not to retry.
        var outcome = session.Account.Perform(transaction);
        world.Store.Save(session.Record);
        return new Wallet.SoftPurchaseResponse
        {
            SoftPurchaseId = transaction,
            Result = outcome switch
            {
                TradeOutcome.Done => Wallet.SoftPurchaseResponse.Types.result_enum.Ok,
                TradeOutcome.UnknownTransaction => Wallet.SoftPurchaseResponse.Types.result_enum.UnknownId,
                TradeOutcome.InsufficientFunds => Wallet.SoftPurchaseResponse.Types.result_enum.InsufficientFunds,
                _ => Wallet.SoftPurchaseResponse.Types.result_enum.UnknownFailureDontRetry,
            },
            WalletUpdate = WalletMessages.TakeUpdate(session.Account),
        };
    }
}
