using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Connections;
using Wallet = Wyx.Proto;

namespace LocalServer.Services;

/// <summary>Tells a player what he owns, and sells for what he owns.</summary>
internal sealed class WalletService(World world)
{
    public FromServer? Handle(Session session, FromClient message)
    {
        var request = Wallet.FromClient.Parser.ParseFrom(message.Wyx.WyxOpaqueData);
        var answer = request.ForCase switch
        {
            Wallet.FromClient.ForOneofCase.GetStateReq => WalletMessages.State(session.Account),
            Wallet.FromClient.ForOneofCase.SoftPurchaseReq => new Wallet.FromServer { SoftPurchaseRes = Purchase(session, request.SoftPurchaseReq.SoftPurchaseId) },
            _ => null,
        };
        return answer is null ? null : new FromServer { Wyx = new WYX { WyxOpaqueData = answer.ToByteString() } };
    }

    private Wallet.SoftPurchaseResponse Purchase(Session session, string transaction)
    {
        var outcome = session.Account.Perform(transaction);
        world.Store.Save(session.Record);
        return new Wallet.SoftPurchaseResponse
        {
            SoftPurchaseId = transaction,
            Result = outcome switch
            {
                Rules.Economy.TradeOutcome.Done => Wallet.SoftPurchaseResponse.Types.result_enum.Ok,
                Rules.Economy.TradeOutcome.UnknownTransaction => Wallet.SoftPurchaseResponse.Types.result_enum.UnknownId,
                Rules.Economy.TradeOutcome.InsufficientFunds => Wallet.SoftPurchaseResponse.Types.result_enum.InsufficientFunds,
                _ => Wallet.SoftPurchaseResponse.Types.result_enum.UnknownFailureDontRetry,
            },
            WalletUpdate = WalletMessages.TakeUpdate(session.Account),
        };
    }
}
