using Google.Protobuf;
using Rules.Economy;
using Wyx.Proto;

namespace LocalServer.Services;

/// <summary>The wallet as the client's wallet service reads it.</summary>
internal static class WalletMessages
{
    /// <summary>Every value, also those at 0: conditions fail on what a wallet lacks.</summary>
    public static FromServer State(Account account)
    {
        var state = new State { Wallet = new Wallet(), LimitedTransactions = new LimitedTransactions() };
        foreach (var (id, values) in account.State.Wallet)
        {
            var product = new WalletProduct { ProductId = id };
            product.Properties.AddRange(values.Select(value => new ProductProperty { PropertyId = value.Key, Value = (ulong)value.Value }));
            state.Wallet.WalletProducts.Add(product);
        }
        state.LimitedTransactions.State.AddRange(account.State.Claims.Select(claim =>
            new LimitedTransactions.Types.TransactionState { TransactionId = claim.Key, ClaimedTimes = (uint)claim.Value }));
        return new FromServer { State = state };
    }

    /// <summary>What has changed since the last answer; each change is told once.</summary>
    public static WalletUpdate TakeUpdate(Account account) => Update(account, account.TakeChanges());

    /// <summary>The same, as it travels inside other services' answers.</summary>
    public static ByteString TakeUpdateBytes(Account account) => ToBytes(TakeUpdate(account));

    public static ByteString ToBytes(WalletUpdate update) => new FromServer { WalletUpdate = update }.ToByteString();

    /// <summary>Tells of changes, also of earlier ones, with what the wallet holds now.</summary>
    public static WalletUpdate Update(Account account, IEnumerable<WalletChange> changes)
    {
        var update = new WalletUpdate();
        foreach (var product in changes.GroupBy(change => change.Product))
        {
            var changed = new WalletProductChange { ProductId = product.Key };
            changed.Changes.AddRange(product.Select(change => new ProductPropertyChange
            {
                PropertyId = change.Property, Delta = change.Delta, FinalValue = (ulong)account[change.Product, change.Property],
            }));
            update.WalletProductChanges.Add(changed);
        }
        return update;
    }
}
