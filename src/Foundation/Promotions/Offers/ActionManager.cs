/*
 * Runs the action behind a button and books its result. ExecuteAction checks the limit, reports
 * the click and calls ActionDelegate; success and failure go straight to Process, which counts,
 * publishes events and saves. A delayed action is stored under its method and parameter until
 * NotifySuccess brings the result, and then takes the same path through Process. The stored list
 * is read back with LoadWaitingActions, so a result can still arrive after a restart.
 */
namespace Foundation.Promotions;

/// <summary>Does what the buttons of offers say, counts it, and remembers what is still under way.</summary>
public static class ActionManager
{
    private const string WaitingActionsKey = "Quorvix.PromoSystem.WaitingActions";

    /// <summary>
    /// Shared by the whole program. Changes last beyond this run only after Save.
    /// </summary>
    private static WaitingActions waitingActions = new();

    private static PromoSystem System => PromoSystem.Instance;

    public static void ExecuteAction(ActionConfig action, Offer offer, IPromotionComponent? component)
    {
        // A limit of 0 means no limit. With a limit of 3, a click after three successes does
        // nothing and is not reported.
        if (component is null || (action.ActionLimit != 0 && offer.GetActionCount(action.ActionId) >= action.ActionLimit)) return;
        if (component.ShouldSendAnalyticsEvents)
            PromoAnalytics.SendClickEvent(action, PromoAnalytics.InteractionType.Action, offer.Config, component.GetMainDisplayType(true).GetName(), component.DisplayGenerationType);
        switch (PromoManager.ActionDelegate.Execute(action.MethodName, offer, action.Parameter))
        {
            case ActionResult.Success: Process(action, offer, component, true); break;
            case ActionResult.Fail: Process(action, offer, component, false); break;
            case ActionResult.Delayed:
                var waiting = new WaitingAction { ActionConfig = action, DisplayType = component.GetMainDisplayType(false) };
                // While the same action is already waiting, a second click keeps the first entry
                // and saves nothing.
                if (waitingActions.ByKey.TryAdd(GenerateWaitingActionKey(action.MethodName, action.Parameter), waiting)) Save();
                break;
        }
    }

    public static bool IsActionValid(ActionConfig action) => PromoManager.ActionDelegate.IsActionValid(action);

    /// <summary>The late result of an action.</summary>
    public static void NotifySuccess(string methodName, string parameter, bool success)
    {
        var key = GenerateWaitingActionKey(methodName, parameter);
        // Results nobody waits for are ignored, so a second notice for the same action has no
        // effect.
        if (!waitingActions.ByKey.TryGetValue(key, out var waiting)) return;
        if (System.GetOffer(waiting.ActionConfig.OfferName) is { } offer)
        {
            // Null if no component has that display type now; the action is still counted, but
            // there is no display to close.
            var component = System.ComponentPerDisplayType.GetValueOrDefault(waiting.DisplayType);
            // The offer no longer exists, so whatever else waits for it is dropped below, too.
            Process(waiting.ActionConfig, offer, component, success);
        }
        else RemoveActionsForOffer(waiting.ActionConfig.OfferName);
        waitingActions.ByKey.Remove(key);
        Save();
    }

    public static void RemoveActionsForOffer(string offerName)
    {
        // Loops over a copy, because entries are removed on the way. Saving is left to the caller.
        foreach (var (key, waiting) in waitingActions.ByKey.ToArray())
            if (waiting.ActionConfig.OfferName == offerName) waitingActions.ByKey.Remove(key);
    }

    public static void LoadWaitingActions() => waitingActions = System.LoadFromPromoSystemDomain<WaitingActions>(WaitingActionsKey, out var saved) ? saved : new();

    public static void ClearWaitingActions() => waitingActions = new();

    /// <summary>
    /// Storing and finding must build the key alike: "Purchase" and "pack1" give "Purchase_pack1".
    /// </summary>
    public static string GenerateWaitingActionKey(string methodName, string parameter) => $"{methodName}_{parameter}";

    private static void Save() => System.SaveInPromoSystemDomain(WaitingActionsKey, waitingActions);

    private static void Process(ActionConfig action, Offer offer, IPromotionComponent? component, bool success)
    {
        var name = $"{offer.Config.OfferName}_{action.ActionId}";
        if (success)
        {
            offer.IncreaseActionCount(action.ActionId);
            // Compared after the increase, so it is true on exactly the success that reaches the
            // limit. With limit 0 it is never true, as the count is at least 1 by then.
            var isAtLimit = offer.GetActionCount(action.ActionId) == action.ActionLimit;
            if (isAtLimit) PromoEventDispatcher.PublishPromoEvent($"ActionLimitReached_{name}");
            offer.OnActionSuccess(
                action.ActionDismissesVisual || (isAtLimit && action.LimitDismissesVisual),
                isAtLimit && action.LimitDeactivatesOffer,
                isAtLimit && action.LimitKillsOffer,
                component);
        }
        PromoEventDispatcher.PublishPromoEvent($"{(success ? "ActionSuccess" : "ActionFailure")}_{name}");
        // Comes last, so the new count and any change of the offer's state are saved with it.
        System.SaveCampaignData(offer.Config.CampaignId);
    }
}
