/*
 * Keeps the player in front of a purchase until its outcome is known. Setup subscribes to the
 * three outcome events and then starts two independent waits, one that begins the purchase and one
 * that unlocks the exit button. Events for other transactions are ignored; success and
 * cancellation go to the subclass, while failure goes through OnFailed, which picks the page to
 * show. The subscriptions last until OnDestroyed removes them.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;

namespace Foundation.Economy;

/// <param name="StartCallback">Begins the purchase.</param>
/// <param name="StartDelay">Seconds after the popup has come.</param>
public sealed record PendingPurchaseSetupInfo(string TransactionId, Action? StartCallback, float StartDelay);

/// <summary>Stands before the player while he pays, and tells him when it goes wrong.</summary>
public abstract class PendingPurchasePopup : UIFoundationComponent
{
    [Serialized] private Button exitButton = null!;

    /// <summary>Each with its title and its text.</summary>
    [Serialized] private SceneObject pendingPage = null!, errorPage = null!, insufficientFundsPage = null!;

    /// <summary>Seconds until the player may leave without an answer.</summary>
    [Serialized] private float timeout = 3;

    /// <summary>
    /// A failure can arrive both as an event and through ShowError; this lets only the first one
    /// act. Setup clears it.
    /// </summary>
    private bool hasFailed;

    public string TransactionId { get; private set; } = "";

    public virtual void Setup(PendingPurchaseSetupInfo setupInfo)
    {
        (TransactionId, hasFailed) = (setupInfo.TransactionId, false);
        // Subscribing comes before StartAsync, so an answer that StartCallback causes at once
        // still finds its listener.
        Listen(PendingPurchaseWyxUpdateHandler.SuccessEventId, TransactionSuccessActions);
        Listen(PendingPurchaseWyxUpdateHandler.CancelledEventId, _ => ExitPopupCallback());
        Listen(PendingPurchaseWyxUpdateHandler.FailEventId, OnFailed);
        StartAsync(setupInfo).Forget();
        EnableExitButtonLaterAsync().Forget();
    }

    public virtual Task SetupAsync(PendingPurchaseSetupInfo setupInfo)
    {
        Setup(setupInfo);
        return Task.CompletedTask;
    }

    /// <summary>The purchase has failed. No event tells when it was refused before it began, so whoever began it tells in any case.</summary>
    public void ShowError(TransactionFailType reason) => OnFailed(new EventArgumentsWrapper([TransactionId, null, null, reason]));

    protected abstract void ExitPopupCallback();

    protected abstract void TransactionSuccessActions(EventArgumentsWrapper answer);

    protected virtual void TransactionErrorActions(EventArgumentsWrapper answer) => Show(errorPage);

    protected virtual void TransactionInsufficientFundsActions(EventArgumentsWrapper answer) => Show(insufficientFundsPage);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The button stays hidden until the timeout has passed or an error page appears, whichever
        // comes first.
        exitButton.Owner.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
        base.OnDestroyed();
    }

    private void OnFailed(EventArgumentsWrapper answer)
    {
        if (hasFailed) return;
        hasFailed = true;
        if (answer.FailType == TransactionFailType.INSUFFICIENT_FUNDS) TransactionInsufficientFundsActions(answer);
        else TransactionErrorActions(answer);
    }

    /// <summary>
    /// Static and without a check that the popup still exists: the purchase begins even if the
    /// popup is destroyed during the delay.
    /// </summary>
    private static async Task StartAsync(PendingPurchaseSetupInfo setupInfo)
    {
        await Wait.Seconds(setupInfo.StartDelay);
        setupInfo.StartCallback?.Invoke();
    }

    private async Task EnableExitButtonLaterAsync()
    {
        await Wait.Seconds(timeout);
        // The popup may have been destroyed during the wait, and its button must not be touched
        // then.
        if (this.Exists()) EnableExitButton();
    }

    private void EnableExitButton()
    {
        // Removing before adding keeps a single subscription. When an error page follows the
        // timeout, this method runs twice, and one click would otherwise call ExitPopupCallback
        // twice.
        exitButton.Clicked -= ExitPopupCallback;
        exitButton.Clicked += ExitPopupCallback;
        exitButton.Owner.SetActive(true);
    }

    private void Show(SceneObject page)
    {
        // Exactly the given page stays active. The player can then leave at once, without waiting
        // for the timeout.
        foreach (var each in (SceneObject[])[pendingPage, errorPage, insufficientFundsPage]) each.SetActive(each == page);
        EnableExitButton();
    }

    private void Listen(string key, Action<EventArgumentsWrapper> react) => EventDispatcher.GlobalInstance.AddSubscriber(key, (_, args) =>
    {
        // The events are global, so each popup compares the transaction id to pick out its own.
        if (new EventArgumentsWrapper(args) is var answer && answer.TransactionId == TransactionId) react(answer);
    }, this, ThreadPreference.MainThread);
}
