/*
 * Shows the generic popups with presets from the game's own popup data. A question gets the exit
 * confirmation and three callbacks, a message the error preset and one; each callback closes the
 * popup.
 */
using Engine;
using Foundation.Ui;

namespace Desktop;

/// <summary>
/// T is also the type that Close exits, so the critical popup closes itself and not a GenericPopup.
/// </summary>
public abstract class PopupSample<T>(string name, bool asks) : WindowSample<T>(name) where T : GenericPopup
{
    protected override Task SetUp(T window)
    {
        var presets = GameLoop.Current.Assets.Load<GenericPopupDataLoader>("data/popups").Result!;
        return asks
            ? window.SetupAsync(presets.ExitConfirmationPopupData, new GenericPopupCallbacks(Close, Close, Close))
            : window.SetupAsync(presets.ConfirmGenericErrorPopupData, new GenericPopupCallbacks(Close));
    }
}

public sealed class QuestionSample() : PopupSample<GenericPopup>("Question", asks: true);

public sealed class MessageSample() : PopupSample<GenericPopup>("Message", asks: false);

public sealed class CriticalSample() : PopupSample<CriticalGenericPopup>("Above everything", asks: false);

public sealed class QueueSample : WindowSample
{
    public override string Name => "Two in a queue";

    /// <summary>
    /// The message enters the queue first, then the credits.
    /// </summary>
    public override void Open()
    {
        new MessageSample().Open(addToQueue: true);
        new CreditsSample().Open(addToQueue: true);
    }
}
