using Engine;

namespace Foundation.Ui;

public static class GameUIManagerExtensions
{
    /// <summary>Opens a window after <paramref name="callback"/> has set it up, for which it has 5 s. Null, and no callback, when it was open already.</summary>
    public static Task<T?> EnterAsyncWithParameters<T>(this GameUIManager uiManager, Func<T, Task>? callback = null, bool addToQueue = false)
        where T : UIComponent =>
        uiManager.EnterAsync<T>(callback is null ? null : component => callback((T)component), addToQueue: addToQueue);

    /// <summary>Closes all popups, and lets none in that still waits for its turn.</summary>
    public static Task ExitPopupsAsync(this GameUIManager uiManager)
    {
        uiManager.ClearUIQueue();
        return uiManager.ExitAllAsync(GameUILayers.Popup);
    }

    /// <summary>Ends when the type is open. Its enter transition may still play.</summary>
    public static Task WaitForWindowOpenAsync(Type uiType, CancellationToken cancellation = default) => Wait.Until(() => GameUIManager.Instance.IsUIOpen(uiType), cancellation);
}
