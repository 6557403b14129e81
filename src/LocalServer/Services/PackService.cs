/*
 * Opens a pack from the player's wallet and tells what came out of it. Handle unpacks the request
 * and yields null for all but the opening of a product chest. Open changes the account, saves the
 * record and only then builds the answer, in which surplus cards appear as refunds.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Connections;
using Rules.Economy;
using VyGacha.Proto;
using Zelmora.Dravik.UserProto;
using Result = VyGacha.Proto.chest_open_response.Types.result_type;

namespace LocalServer.Services;

/// <summary>Opens packs that the wallet holds.</summary>
internal sealed class PackService(World world)
{
    public FromServer? Handle(Session session, FromClient message)
    {
        var request = client_request.Parser.ParseFrom(message.Gacha.GachaOpaqueData);
        if (request.RequestCase != client_request.RequestOneofCase.ProductChestOpenRequestData) return null;
        var answer = new server_response { ProductChestOpenResponseData = new() { OpenResponse = Open(session, request.ProductChestOpenRequestData.ProductId) } };
        return new FromServer { Gacha = new Gacha { GachaOpaqueData = answer.ToByteString() } };
    }

    private chest_open_response Open(Session session, string pack)
    {
        var account = session.Account;
        // Looked up first, so that an unknown pack gives Error, while a null from OpenPack can be
        // told as InsufficientFunds.
        if (world.Economy.Packs.Find(pack) is null) return new() { Result = Result.Error };
        if (account.OpenPack(pack) is not { } content) return new() { Result = Result.InsufficientFunds };
        world.Store.Save(session.Record);
        var details = new GachaOpenSuccessDetails { WyxOpaqueData = WalletMessages.TakeUpdateBytes(account) };
        // A refund is a pair of changes: 3 cards exchanged for 60 coins give -3 cards and +60
        // coins.
        details.Refunds.AddRange(content.Cards.Where(cards => cards.Exchanged > 0).Select(cards => new Refund
        {
            WyxOpaqueDataFrom = Change(account, cards.Footballer, EconomyData.Cards, -cards.Exchanged),
            WyxOpaqueDataTo = Change(account, EconomyData.Coin, EconomyData.Amount, cards.Coins),
        }));
        return new() { SuccessData = new() { Details = details.ToByteString() } };
    }

    /// <summary>
    /// The delta is given, but the total is read from the account as it stands after the opening.
    /// </summary>
    private static ByteString Change(Account account, string product, string property, long delta) =>
        WalletMessages.ToBytes(WalletMessages.Update(account, [new WalletChange(product, property, delta, account[product, property])]));
}
