using Engine;
using Foundation.Economy;

namespace Game.Shop;

/// <summary>Shows what the player can do with a ticket, or what it looks like without one. Tickets come and go while he looks.</summary>
public sealed class TicketView : Component
{
    [Serialized] private string ticket = "";

    /// <summary>Never switched off: its buttons would not learn whose offer they belong to.</summary>
    [Serialized] private CanvasGroup held = null!;

    [Serialized] private SceneObject missing = null!;

    protected override void OnActivated()
    {
        Wallet.Implementation.OnChanged += OnWalletChanged;
        Refresh();
    }

    protected override void OnDeactivated() => Wallet.Implementation.OnChanged -= OnWalletChanged;

    private void OnWalletChanged(IWallet wallet, IProductPropertyContainer<IProductPropertyValueChange> changes) => Refresh();

    private void Refresh()
    {
        var holds = WyxHelper.HasProduct(ticket);
        (held.Alpha, held.Interactable) = (holds ? 1 : 0, holds);
        missing.SetActive(!holds);
    }
}
