using Dravik.UserProto;
using Engine;
using Foundation.Net;

namespace Foundation.Economy;

/// <summary>Each product's wallet changes that the player has not seen yet: the home screen's counters count up from them.</summary>
public sealed class WalletHistoryManager
{
    private readonly Dictionary<string, List<IProductPropertyValueChange>> productIdToAmountChangeHistory = [];

    public WalletHistoryManager(DravikComm dravikComm)
    {
        // The server sends no request of its own, but its answer tells the same: a session has begun.
        dravikComm.AddMessageListener<CreateSessionRequest>(_ => OnSessionRequest());
        dravikComm.AddMessageListener<CreateSessionResponse>(_ => OnSessionBegin().Forget());
    }

    /// <summary>Null when nothing has changed.</summary>
    public IReadOnlyList<IProductPropertyValueChange>? GetProductHistory(string productId) => productIdToAmountChangeHistory.GetValueOrDefault(productId);

    /// <summary>The player has seen the changes.</summary>
    public void ForgetProductHistory(string productId) => productIdToAmountChangeHistory.Remove(productId);

    // One frame later the session's wallet is in place: filling it is no change that the player should see.
    private async Task OnSessionBegin()
    {
        await Wait.NextFrame();
        OnSessionRequest();
    }

    private void OnSessionRequest()
    {
        productIdToAmountChangeHistory.Clear();
        if (Wallet.Implementation is not { } wallet) return;
        wallet.OnChanged -= OnWalletChanged;
        wallet.OnChanged += OnWalletChanged;
    }

    private void OnWalletChanged(IWallet wallet, IProductPropertyContainer<IProductPropertyValueChange> changes)
    {
        foreach (var change in changes.GetValues())
        {
            if (!productIdToAmountChangeHistory.TryGetValue(change.Product.Name, out var history))
                productIdToAmountChangeHistory[change.Product.Name] = history = [];
            history.Add(change);
        }
    }
}
