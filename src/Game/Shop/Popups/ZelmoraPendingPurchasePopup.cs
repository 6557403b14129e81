using Engine;
using Engine.Container;
using Foundation.Economy;
using Foundation.Ui;
using Game.Session;

namespace Game.Shop;

/// <summary>The player pays, perhaps in a window of the store: meanwhile the server does not miss him.</summary>
public sealed class ZelmoraPendingPurchasePopup : PendingPurchasePopup
{
    private const float StartDelay = 0.5f;

    [Inject] private readonly GameNetworkManager gameNetworkServiceManager = null!;

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    /// <param name="placementName">From where he buys.</param>
    /// <param name="onStarted">Called right before he pays.</param>
    /// <param name="onCompleted">However it ends.</param>
    public static void OpenPendingPurchasePopup(string transactionId, string placementName, Action? onStarted = null, Action<TransactionResult>? onCompleted = null) =>
        OpenAsync(transactionId, placementName, onStarted, onCompleted).Forget();

    /// <summary>Shows that a purchase is still on its way, and pays nothing.</summary>
    public static void ReopenPendingPurchasePopup(string transactionId) => GameUIManager.Instance.EnterAsyncWithParameters<ZelmoraPendingPurchasePopup>(
        entered => entered.SetupAsync(new PendingPurchaseSetupInfo(transactionId, null, 0))).Forget();

    private bool IsLeaving { get; set; }

    public override void Setup(PendingPurchaseSetupInfo setupInfo)
    {
        gameNetworkServiceManager.ExtendHeartbeatTimeout();
        PendingPurchaseWyxUpdateHandler.SkipDefaultFailureBehaviourForTransaction(setupInfo.TransactionId);
        base.Setup(setupInfo);
    }

    /// <summary>Whoever closes it: a dead connection has to be noticed again.</summary>
    public override Task OnUIExit(bool fromTopOfStack)
    {
        gameNetworkServiceManager.ResetHeartbeatTimeout();
        return base.OnUIExit(fromTopOfStack);
    }

    public override bool TryCustomBackButtonBehaviour() => true;

    protected override void TransactionSuccessActions(EventArgumentsWrapper answer) => ExitPopupCallback();

    protected override void ExitPopupCallback()
    {
        if (IsLeaving) return;
        IsLeaving = true;
        GameUIManager.Instance.ExitAsync(this).Forget();
    }

    private static async Task OpenAsync(string transactionId, string placementName, Action? onStarted, Action<TransactionResult>? onCompleted)
    {
        ZelmoraPendingPurchasePopup? popup = null;
        try
        {
            await GameUIManager.Instance.EnterAsyncWithParameters<ZelmoraPendingPurchasePopup>(entered =>
            {
                popup = entered;
                return entered.SetupAsync(new PendingPurchaseSetupInfo(transactionId, Pay, StartDelay));
            });
        }
        finally
        {
            // It stands there for another purchase: this one does not begin.
            if (popup is null) onCompleted?.Invoke(new TransactionResult(WyxHelper.GetTransaction(transactionId), false));
        }

        void Pay()
        {
            onStarted?.Invoke();
            WyxHelper.PerformTransaction(transactionId, OnCompleted, placementName).Forget();
        }

        void OnCompleted(TransactionResult result)
        {
            // A purchase that is refused before it begins is told to nobody else.
            if (!result.Success && !result.IsPaidButNotGranted && popup is { IsLeaving: false } && popup.Exists())
                popup.ShowError(PendingPurchaseWyxUpdateHandler.GetFailType(result.Error));
            onCompleted?.Invoke(result);
        }
    }
}
