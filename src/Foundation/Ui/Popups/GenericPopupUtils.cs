using Engine;

namespace Foundation.Ui;

public static class GenericPopupUtils
{
    /// <summary>Shows an error that the player has to acknowledge. It waits for its turn behind an open popup, and closes before the callback runs.</summary>
    public static Task EnterGenericErrorPopup(Action? confirmCallback = null) => Enter<GenericPopup>(confirmCallback, addToQueue: true);

    /// <summary>The same at once, above everything else.</summary>
    public static Task EnterCriticalErrorPopup(Action? confirmCallback = null) => Enter<CriticalGenericPopup>(confirmCallback, addToQueue: false);

    private static Task Enter<TPopup>(Action? confirmCallback, bool addToQueue) where TPopup : GenericPopup =>
        GameUIManager.Instance.EnterAsyncWithParameters<TPopup>(popup => popup.SetupAsync(
            GenericPopupDataLoader.Instance.ConfirmGenericErrorPopupData,
            new GenericPopupCallbacks(() => CloseAndContinue(popup, confirmCallback).Forget())), addToQueue);

    private static async Task CloseAndContinue(GenericPopup popup, Action? confirmCallback)
    {
        // A second press, while the popup fades out, finds it gone.
        if (await GameUIManager.Instance.ExitAsync(popup)) confirmCallback?.Invoke();
    }
}
