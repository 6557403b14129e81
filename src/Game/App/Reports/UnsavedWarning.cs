using Engine;
using Foundation.Core;
using Foundation.Ui;

namespace Game.App;

/// <summary>Tells the player once that nothing can be kept, as on a full disk: the next start would not know him.</summary>
public sealed class UnsavedWarning : IDisposable
{
    private bool isTold;

    public UnsavedWarning() => GlobalEventDispatcher.AddSubscriber<SavingFailed>(_ => Tell(), this);

    public void Dispose() => GlobalEventDispatcher.RemoveSubscriber(this);

    private void Tell()
    {
        if (isTold) return;
        // Below the popup of a lost connection, which a full disk may bring, too. It takes this one away: then the next failure tells it again.
        GenericPopupUtils.EnterGenericErrorPopup(() => isTold = true, data: GenericPopupDataLoader.Instance.NothingSavedPopupData, addToQueue: false).Forget();
    }
}
