using Engine;
using Foundation.Economy;
using Foundation.Ui;
using Game.Packs;
using Game.Progression;
using Game.Tabs;
using Game.Tutorial;

namespace Game.App;

/// <summary>Pays what the match against the coach has brought, once. The prize that it fills shows on the home screen.</summary>
public sealed class DoTransactionStep : TutorialStep
{
    private const double ServerResponseTimeoutSeconds = 10;
    private const string TransactionId = "ftue_match02_reward";

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        if (!WyxService.Implementation.HasTransactionReachedLimit(WyxHelper.GetTransaction(TransactionId), out _))
        {
            PendingPurchaseWyxUpdateHandler.SkipDefaultSuccessBehaviourForTransaction(TransactionId);
            var isAnswered = false;
            WyxHelper.PerformTransaction(TransactionId, _ => isAnswered = true).Forget();
            var end = Time.Now + ServerResponseTimeoutSeconds;
            await Wait.Until(() => isAnswered || Time.Now > end, cancellation);
        }
        var (_, road) = await Resolve<PrizeRoadManager>().SendGetPrizeRoadRequest(PrizeRoadUIController.Road, forceRefresh: true);
        // The player would wait for a prize that does not come, with all buttons locked. The next start begins the lesson again.
        if (road is not { PrizeRoadTiers: [var first, ..] } || road.CurrentPoints < first.MaxPoints) throw new TimeoutException("The first prize was not filled.");
        GameUIManager.Instance.GetInstanceFromType<MainMenuWindow>()?.InitializePrizeRoad(forceRefresh: false).Forget();
    }
}

/// <summary>The player collects his prize.</summary>
public sealed class OpenRewardStep : ButtonStep
{
    private const double HighlightDelay = 2;

    [Serialized] private ZelmoraHighlight rewardContainerHighlight = new();

    protected override Button? FindButton()
    {
        var button = GameUIManager.Instance.GetInstanceFromType<MainMenuWindow>()?.GetRewardContainerButton;
        return button is { IsActiveAndEnabled: true } ? button : null;
    }

    /// <summary>Whoever played on after a lesson had failed may have collected it before: all other buttons would stay locked.</summary>
    protected override bool IsDone() =>
        base.IsDone() || Resolve<PrizeRoadManager>().GetPrizeRoadState(PrizeRoadUIController.Road) is { PrizeRoadTiers: [{ IsClaimed: true }, ..] };

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        await Wait.Seconds(HighlightDelay, cancellation);
        await LeadAsync(rewardContainerHighlight, cancellation);
    }
}

/// <summary>Ends when a pack has been opened.</summary>
public sealed class WaitForGachaStateStep : TutorialStep
{
    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        await Wait.Until(IsOpening, cancellation);
        await Wait.Until(() => !IsOpening(), cancellation);
    }

    private static bool IsOpening() => GameLoop.Current.Scenes.FindFirst<MainMenuStatesManager>(includeInactive: true)?.GetActiveState() is MainMenuGachaOpeningSubState;
}

public sealed class IsRewardUIOpen : TutorialConditionBase
{
    public override bool IsValid() => GameUIManager.Instance.IsUIOpen(typeof(RewardWindow));
}
