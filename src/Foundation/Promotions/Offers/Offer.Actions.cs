/*
 * Keeps how often each action of an offer succeeded, and carries out what a success means for the
 * offer. ActionManager raises the count first and then calls OnActionSuccess with the
 * consequences.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>What the player has done with an offer.</summary>
public sealed partial class Offer
{
    [Serialized] private List<ActionInfo> actionInfos = [];

    /// <summary>
    /// An action without an entry counts as 0; its entry is made on the first success.
    /// </summary>
    public int GetActionCount(string actionId) => actionInfos.Find(info => info.ActionId == actionId)?.Count ?? 0;

    public void IncreaseActionCount(string actionId)
    {
        if (actionInfos.Find(info => info.ActionId == actionId) is { } known) known.Count++;
        else actionInfos.Add(new ActionInfo { ActionId = actionId, Count = 1 });
    }

    /// <param name="component">Where the action began; it may be gone.</param>
    public void OnActionSuccess(bool dismiss, bool deactivate, bool kill, IPromotionComponent? component)
    {
        // A disabled offer is left alone. If several flags are set, kill wins over deactivate, and
        // deactivate over dismiss.
        if (!IsEnabled || !(dismiss || deactivate || kill)) return;
        if (kill)
        {
            SetOfferState(OfferState.Killed, CurrentTimestamp);
            // The player still looks at it.
            if (shouldCloseFocusedOfferDisplay) component?.CloseDisplay();
        }
        else if (deactivate)
        {
            // Both triggers are reset and switched off, so that neither acts on a deactivated
            // offer.
            BadgeEndTrigger?.ResetTrigger();
            BadgeEndTrigger?.DisableTrigger();
            PopupTrigger?.ResetTrigger();
            PopupTrigger?.DisableTrigger();
            if (shouldCloseFocusedOfferDisplay) component?.CloseDisplay();
            else SetOfferState(OfferState.WaitWakeUpTrigger, CurrentTimestamp);
        }
        else component?.CloseDisplay();
    }
}
