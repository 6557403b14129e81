using Engine;
using Foundation.Core;

namespace Foundation.Ui;

public static class GenericPopupUtils
{
    /// <summary>Shows an error that the player has to acknowledge. It closes before the callback runs.</summary>
    /// <param name="asking">The state that waits for the answer: without it the question is over, and the popup closes.</param>
    /// <param name="data">What it says, when that is not just that something went wrong.</param>
    /// <param name="addToQueue">It waits for its turn behind an open popup, instead of covering it.</param>
    public static Task EnterGenericErrorPopup(
        Action? confirmCallback = null, ZoState? asking = null, GenericPopupData? data = null, bool addToQueue = true) =>
        Enter<GenericPopup>(confirmCallback, asking, addToQueue, data);

    /// <summary>The same at once, above everything else.</summary>
    /// <param name="data">What it says, when that is not just that something went wrong.</param>
    public static Task EnterCriticalErrorPopup(Action? confirmCallback = null, ZoState? asking = null, GenericPopupData? data = null) =>
        Enter<CriticalGenericPopup>(confirmCallback, asking, addToQueue: false, data);

    /// <summary>Where no browser opens, the player learns where the page is.</summary>
    public static void OpenInBrowser(string address)
    {
        if (!GameLoop.Current.Host.OpenInBrowser(address)) EnterCriticalErrorPopup(data: GenericPopupDataLoader.Instance.NoBrowserPopupData.With(address)).Forget();
    }

    private static async Task Enter<TPopup>(Action? confirmCallback, ZoState? asking, bool addToQueue, GenericPopupData? data = null) where TPopup : GenericPopup
    {
        var entered = await GameUIManager.Instance.EnterAsyncWithParameters<TPopup>(popup => popup.SetupAsync(
            data ?? GenericPopupDataLoader.Instance.ConfirmGenericErrorPopupData,
            new GenericPopupCallbacks(() => CloseAndContinue(popup, confirmCallback, asking).Forget())), addToQueue);
        if (entered is not null && asking is not null) CloseWith(asking, entered).Forget();
    }

    private static async Task CloseAndContinue(GenericPopup popup, Action? confirmCallback, ZoState? asking)
    {
        // A second press, while the popup fades out, finds it gone.
        if (await GameUIManager.Instance.ExitAsync(popup) && asking is null or { IsInCharge: true }) confirmCallback?.Invoke();
    }

    private static async Task CloseWith(ZoState asking, GenericPopup popup)
    {
        await Wait.Until(() => !popup.Exists() || !asking.IsInCharge);
        if (popup.Exists()) await GameUIManager.Instance.ExitAsync(popup);
    }
}
