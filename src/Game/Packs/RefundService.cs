using Foundation.Economy;
using Wyx.Proto;
using Zelmora.Dravik.UserProto;

namespace Game.Packs;

/// <param name="ProductPropertyValueChange">The cards that were exchanged, as if they had been won.</param>
/// <param name="RefundCoins">What was paid for them.</param>
public sealed record RefundData(Refund Refund, IProductPropertyValueChange ProductPropertyValueChange, long RefundCoins);

/// <summary>Reads what became of cards that the player needs no more of.</summary>
public sealed class RefundService
{
    private const string Coin = "coin";

    public List<RefundData> ParseRefunds(IEnumerable<Refund> refunds)
    {
        var parsed = new List<RefundData>();
        foreach (var refund in refunds)
        {
            if (FirstChange(refund.WyxOpaqueDataFrom) is not var (productId, change) || FirstChange(refund.WyxOpaqueDataTo) is null) continue;
            if (WyxHelper.GetProduct(productId) is not { } product || WyxHelper.GetProperty(change.PropertyId) is not { } property) continue;
            parsed.Add(new RefundData(refund, new DefaultProductPropertyValueChange(product, property, change.Delta, 0), GetRefundValue(refund)));
        }
        return parsed;
    }

    /// <summary>Coins; 0 when something else was given.</summary>
    public long GetRefundValue(Refund refund) => FirstChange(refund.WyxOpaqueDataTo) is (Coin, var change) ? change.Delta : 0;

    /// <summary>Null for anything but a wallet update that changes something.</summary>
    private static (string ProductId, ProductPropertyChange Change)? FirstChange(Google.Protobuf.ByteString message)
    {
        if (message.IsEmpty) return null;
        var products = FromServer.Parser.ParseFrom(message).WalletUpdate?.WalletProductChanges;
        return products is [{ Changes: [var change, ..] } product, ..] ? (product.ProductId, change) : null;
    }
}
