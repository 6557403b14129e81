/*
 * Ties a button to one action of an offer. SetOffer stores the offer, refreshes the button and
 * subscribes to the success event of that action, which refreshes it again. A click runs
 * ExecuteAction, which does nothing without an offer, a PromotionComponent and a matching action.
 * UpdateOnActionSuccess derives the label, the button's state and the removal at the limit from
 * the offer's own count.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Promotions;

/// <summary>A button that does one of the offer's actions.</summary>
[Requires(typeof(Button))]
public sealed class ActionComponent : ReloadableComponent, IOfferDependent
{
    [Serialized] private string actionId = "";

    /// <summary>Shows how often it was done, and how often it may be.</summary>
    [Serialized] private Label? textLimit;

    [Serialized] private bool disableOnLimit, destroyOnLimit;
    [Serialized] private string separator = "/";
    [Serialized] private bool isInteractable = true;

    private Offer? offer;

    /// <summary>Taken away at its limit: the next offer that this layout shows brings it back.</summary>
    private bool isUsedUp;

    /// <summary>Raised before anything happens.</summary>
    public event Action<Offer>? OnBeforeActionExecution;

    public string ActionID => actionId;

    public Button Button => field ??= GetComponent<Button>()!;

    /// <summary>The place on the screen that holds the layout; without one the button does nothing.</summary>
    public IPromotionComponent? PromotionComponent { get; set; }

    public bool SetOffer(Offer offer)
    {
        // Before the check below: an object that was switched off at its limit would fail it and
        // could take no further offer.
        if (isUsedUp) Owner.SetActive(true);
        isUsedUp = false;
        // Under an inactive parent the offer is refused, and the former one stays with its
        // subscription.
        if (!Owner.ActiveInHierarchy) return false;
        this.offer = offer;
        UpdateOnActionSuccess();
        // The event's name holds the offer and the action, so the former subscription has to go
        // before the new one is added.
        PromoEventDispatcher.Instance.RemoveSubscriber(this);
        PromoEventDispatcher.Instance.AddSubscriber($"ActionSuccess_{offer.Config.OfferName}_{actionId}", (_, _) => UpdateOnActionSuccess(), this, ThreadPreference.MainThread);
        return true;
    }

    /// <summary>For an action that stands alone.</summary>
    public void SetupData(ActionConfig action)
    {
        // Before SetOffer, which uses the id for the count and the event's name.
        actionId = action.ActionId;
        if (PromoSystem.Instance.GetOffer(action.OfferName) is { } found) SetOffer(found);
    }

    public void ExecuteAction()
    {
        if (offer is null || PromotionComponent is null || offer.Config.GetAction(actionId) is not { } action) return;
        OnBeforeActionExecution?.Invoke(offer);
        ActionManager.ExecuteAction(action, offer, PromotionComponent);
    }

    public override Task<bool> ReloadComponentAsync()
    {
        UpdateOnActionSuccess();
        return Ready();
    }

    public override bool Set(string member, object value)
    {
        switch (member)
        {
            case "ActionId": actionId = RuleValues.To<string>(value); return true;
            case "IsInteractable": isInteractable = RuleValues.To<bool>(value); return true;
            default: return base.Set(member, value);
        }
    }

    protected override void OnActivated()
    {
        // Removed first, so that repeated activation leaves one handler and a click acts once.
        Button.Clicked -= ExecuteAction;
        Button.Clicked += ExecuteAction;
        base.OnActivated();
        UpdateOnActionSuccess();
    }

    protected override void OnDestroyed() => PromoEventDispatcher.Instance.RemoveSubscriber(this);

    private void UpdateOnActionSuccess()
    {
        if (offer?.Config.GetAction(actionId) is not { } action)
        {
            // Without an offer or a matching action, the label and the object stay as they are.
            Button.Interactable = isInteractable;
            return;
        }
        var count = offer.GetActionCount(actionId);
        // A limit of 0 means none. With a limit of 3, a count of 2 is still open and 3 is at the
        // limit.
        var isAtLimit = action.ActionLimit != 0 && count >= action.ActionLimit;
        if (textLimit is not null) textLimit.Text = $"{count}{separator}{action.ActionLimit}";
        Button.Interactable = isInteractable && ActionManager.IsActionValid(action) && !(isAtLimit && disableOnLimit);
        if (!isAtLimit || !destroyOnLimit) return;
        // Tells SetOffer that the object was switched off here, so that it does not switch on one
        // that was hidden for another reason.
        isUsedUp = true;
        Owner.SetActive(false);
    }
}
