/*
 * Fills a window with translated texts, an optional picture and up to three buttons, from a
 * GenericPopupData and a GenericPopupCallbacks. SetupAsync does all of this at once and also
 * decides whether the back key is held off. A press runs only the callback, so closing is left to
 * the caller, as GenericPopupUtils does by exiting the popup before it goes on.
 */
using Engine;
using Foundation.Config;

namespace Foundation.Ui;

/// <summary>A question or message with up to three buttons. Pressing one does not close it: its callback decides.</summary>
public class GenericPopup : UIFoundationComponent
{
    [Serialized] private Label titleText = null!;
    [Serialized] private Label bodyText = null!;
    [Serialized] private Image picture = null!;
    [Serialized] private Button confirmButton = null!;
    [Serialized] private Label confirmButtonText = null!;
    [Serialized] private Button cancelButton = null!;
    [Serialized] private Label cancelButtonText = null!;
    [Serialized] private Button exitButton = null!;

    /// <summary>
    /// False until SetupAsync has run.
    /// </summary>
    private bool mustBeAnswered;

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    public Task SetupAsync(GenericPopupData popupData, GenericPopupCallbacks callbacks)
    {
        titleText.Text = Captions.Translate(popupData.Title);
        bodyText.Text = Captions.Translate(popupData.Body);
        picture.Picture = popupData.Picture;
        picture.Owner.SetActive(popupData.Picture is not null);
        SetupButton(confirmButton, callbacks.ConfirmCallback, confirmButtonText, popupData.ConfirmButton, popupData.ConfirmTextColor, popupData.ConfirmSprite);
        SetupButton(cancelButton, callbacks.CancelCallback, cancelButtonText, popupData.CancelButton, popupData.CancelTextColor, popupData.CancelSprite);
        SetupButton(exitButton, callbacks.ExitCallback);
        // True for a confirm callback alone. Confirm with cancel gives false, and so does a popup
        // without callbacks, which would otherwise hold the player with no button to press.
        mustBeAnswered = callbacks is { ConfirmCallback: not null, CancelCallback: null, ExitCallback: null };
        return Task.CompletedTask;
    }

    /// <summary>A flow waits for the answer of a popup that can only be confirmed: the back key must not take it away.</summary>
    public override bool TryCustomBackButtonBehaviour() => mustBeAnswered;

    /// <summary>
    /// Enough by itself for the exit button, which has no label to fill.
    /// </summary>
    private static void SetupButton(Button button, Action? callback)
    {
        button.Owner.SetActive(callback is not null);
        if (callback is not null) button.Clicked += callback;
    }

    private static void SetupButton(Button button, Action? callback, Label label, string text, Color textColor, Picture? sprite)
    {
        SetupButton(button, callback);
        label.Text = Captions.Translate(text);
        label.Color = textColor;
        // Without a sprite the button keeps the picture that it already has.
        if (sprite is not null) button.GetComponent<Image>()!.Picture = sprite;
    }
}
