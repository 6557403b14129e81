/*
 * Holds up to three optional actions, fixed at construction. GenericPopup reads them to decide
 * which buttons to show and whether the popup has to be answered, and hooks them straight to the
 * buttons.
 */
namespace Foundation.Ui;

/// <summary>What the buttons of a popup do. A button without a callback stays hidden.</summary>
public sealed class GenericPopupCallbacks(Action? confirmCallback = null, Action? cancelCallback = null, Action? exitCallback = null)
{
    public enum PopupCallbackType { Confirm, Cancel, Exit }

    public Action? ConfirmCallback { get; } = confirmCallback;

    public Action? CancelCallback { get; } = cancelCallback;

    public Action? ExitCallback { get; } = exitCallback;

    /// <summary>
    /// Runs the callback by its kind; a missing one is passed over silently.
    /// </summary>
    public void DispatchCallback(PopupCallbackType type)
    {
        switch (type)
        {
            case PopupCallbackType.Confirm: ConfirmCallback?.Invoke(); break;
            case PopupCallbackType.Cancel: CancelCallback?.Invoke(); break;
            case PopupCallbackType.Exit: ExitCallback?.Invoke(); break;
        }
    }
}
