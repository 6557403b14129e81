using Engine;
using Foundation.Ui;

namespace Game.Match.Phases;

/// <summary>Asks whether the player really wants to leave a running match.</summary>
public sealed class ExitMatchController
{
    private GenericPopup? popup;

    /// <summary>The player leaves, whichever phase has asked him.</summary>
    public event Action? OnLeave;

    /// <param name="leaveCallback">What leaving means in this kind of match.</param>
    /// <param name="question">None: it warns of the defeat.</param>
    public void TriggerExitConfirmationPopup(Action? leaveCallback, GenericPopupData? question = null) => GameUIManager.Instance.EnterAsyncWithParameters<GenericPopup>(entered =>
    {
        popup = entered;
        return entered.SetupAsync(question ?? GenericPopupDataLoader.Instance.ExitConfirmationPopupData, new GenericPopupCallbacks(KeepPlayingCallback, () => Leave(leaveCallback)));
    }).Forget();

    public async Task ClosePopup()
    {
        if (popup.Exists()) await GameUIManager.Instance.ExitAsync(popup);
        popup = null;
    }

    public void KeepPlayingCallback() => ClosePopup().Forget();

    private void Leave(Action? leaveCallback)
    {
        leaveCallback?.Invoke();
        OnLeave?.Invoke();
        ClosePopup().Forget();
    }
}
