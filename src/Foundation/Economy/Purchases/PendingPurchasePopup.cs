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

    public string TransactionId { get; private set; } = "";

    public virtual void Setup(PendingPurchaseSetupInfo setupInfo)
    {
        TransactionId = setupInfo.TransactionId;
        Listen(PendingPurchaseWyxUpdateHandler.SuccessEventId, TransactionSuccessActions);
        Listen(PendingPurchaseWyxUpdateHandler.CancelledEventId, _ => ExitPopupCallback());
        Listen(PendingPurchaseWyxUpdateHandler.FailEventId, answer => ShowError(answer.FailType));
        StartAsync(setupInfo).Forget();
        EnableExitButtonLaterAsync().Forget();
    }

    /// <summary>The purchase has failed.</summary>
    public void ShowError(TransactionFailType reason) => Show(reason == TransactionFailType.INSUFFICIENT_FUNDS ? insufficientFundsPage : errorPage);

    protected abstract void ExitPopupCallback();

    protected abstract void TransactionSuccessActions(EventArgumentsWrapper answer);

    protected override void OnCreated()
    {
        base.OnCreated();
        exitButton.Owner.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
        base.OnDestroyed();
    }

    private static async Task StartAsync(PendingPurchaseSetupInfo setupInfo)
    {
        await Wait.Seconds(setupInfo.StartDelay);
        setupInfo.StartCallback?.Invoke();
    }

    private async Task EnableExitButtonLaterAsync()
    {
        await Wait.Seconds(timeout);
        if (this.Exists()) EnableExitButton();
    }

    private void EnableExitButton()
    {
        exitButton.Clicked -= ExitPopupCallback;
        exitButton.Clicked += ExitPopupCallback;
        exitButton.Owner.SetActive(true);
    }

    private void Show(SceneObject page)
    {
        foreach (var each in (SceneObject[])[pendingPage, errorPage, insufficientFundsPage]) each.SetActive(each == page);
        EnableExitButton();
    }

    private void Listen(string key, Action<EventArgumentsWrapper> react) => EventDispatcher.GlobalInstance.AddSubscriber(key, (_, args) =>
    {
        if (new EventArgumentsWrapper(args) is var answer && answer.TransactionId == TransactionId) react(answer);
    }, this, ThreadPreference.MainThread);
}
