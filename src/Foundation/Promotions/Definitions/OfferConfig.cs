/*
 * Holds what content says about one offer: dates, triggers, displays, actions and store changes.
 * After loading, OnCreated fills in missing values and logs contradictions, but rejects nothing.
 * Rules can later replace some members: InstantiateOffer and GetAction first process the rules of
 * the members they need, and SetByRule writes the results into the same fields that content
 * filled. The properties only read these fields, so whoever needs a ruled value up to date must
 * have its rule processed first.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>The definition of an offer. Only its own rules change it while the game runs.</summary>
public sealed class OfferConfig : DataAsset, IRuleTarget
{
    /// <summary>The date is not set.</summary>
    public const long NoDate = -1;

    [Serialized] private bool shouldInstanceOffer = true;
    [Serialized] private string campaignId = "DefaultPack";
    [Serialized] private OfferType offerType;
    [Serialized] private bool shouldSkipSaveState;
    /// <summary>
    /// Rules reach this under the name of its property, OfferPriority, not under the field's own
    /// name.
    /// </summary>
    [Serialized] private int badgePriority;
    [Serialized] private bool isAuto;
    [Serialized] private bool isVisible = true;
    [Serialized] private bool isEnabled = true;
    [Serialized] private List<PromotionDisplayConfig> displayConfigs = [];
    [Serialized] private long startDate = NoDate;
    /// <summary>
    /// Left negative, it takes the value of endDate in OnCreated, so an offer with only an end can
    /// become active until that end.
    /// </summary>
    [Serialized] private long endOfActivationDate = NoDate;
    [Serialized] private long endDate = NoDate;
    [Serialized] private TriggerConfig? startTriggerConfig, wakeUpTriggerConfig, badgeEndTriggerConfig, interruptTriggerConfig;
    [Serialized] private TriggerConfig? resumeTriggerConfig, killTriggerConfig, resetTriggerConfig, popupTriggerConfig;
    [Serialized] private string offerId = "";
    [Serialized] private string familyId = "";
    [Serialized] private string subFamilyId = "";
    [Serialized] private List<StoreChanges> storeChanges = [];
    [Serialized] private List<ActionConfig> actionConfigs = [];
    [Serialized] private List<NotificationConfig> notificationConfigs = [];
    [Serialized] private List<string> persistenceKeyIds = [];

    /// <summary>The rules, by the member that they set.</summary>
    [Serialized] public Dictionary<string, DataAccess> DataAccessDictionary { get; private set; } = [];

    /// <summary>
    /// Gives the value last written; reading it runs no rule. InstantiateOffer does that before it
    /// decides.
    /// </summary>
    public bool ShouldInstanceOffer => shouldInstanceOffer;

    /// <summary>Unique among all offers: the name of its file.</summary>
    public string OfferName => Name;

    /// <summary>Where its state is kept, and where its layouts come from.</summary>
    public string CampaignId => campaignId;

    public OfferType OfferType => offerType;
    public bool ShouldSkipSaveState => shouldSkipSaveState;
    public int OfferPriority => badgePriority;
    public bool IsAuto => isAuto;
    public bool IsVisible => isVisible;
    public bool IsEnabled => isEnabled;
    public IReadOnlyList<PromotionDisplayConfig> DisplayConfigs => displayConfigs;

    /// <summary>Seconds on the promotions' clock; negative: at once.</summary>
    public long StartDate => startDate;

    /// <summary>From then on an offer that is not active never becomes so; below 1: no such time.</summary>
    public long EndOfActivationDate => endOfActivationDate;

    /// <summary>Negative: no such time.</summary>
    public long EndDate => endDate;

    public TriggerConfig? StartTriggerConfig => startTriggerConfig;
    public TriggerConfig? WakeUpTriggerConfig => wakeUpTriggerConfig;
    public TriggerConfig? BadgeEndTriggerConfig => badgeEndTriggerConfig;
    public TriggerConfig? InterruptTriggerConfig => interruptTriggerConfig;
    public TriggerConfig? ResumeTriggerConfig => resumeTriggerConfig;
    public TriggerConfig? KillTriggerConfig => killTriggerConfig;
    public TriggerConfig? ResetTriggerConfig => resetTriggerConfig;
    public TriggerConfig? PopupTriggerConfig => popupTriggerConfig;
    public string OfferId => offerId;
    public string FamilyId => familyId;
    public string SubFamilyId => subFamilyId;
    public IReadOnlyList<StoreChanges> StoreChanges => storeChanges;
    public IReadOnlyList<ActionConfig> ActionConfigs => actionConfigs;
    public IReadOnlyList<NotificationConfig> NotificationConfigs => notificationConfigs;
    public IReadOnlyList<string> PersistenceKeyIds => persistenceKeyIds;

    /// <summary>Null when its rules want none.</summary>
    public Offer? InstantiateOffer()
    {
        // Must come before the field is read, since a rule may turn the decision round. The store
        // changes are brought up to date in the same step, even if no offer results.
        this.ProcessDataAccesses(nameof(ShouldInstanceOffer), nameof(StoreChanges));
        return shouldInstanceOffer ? new Offer(this) : null;
    }

    /// <summary>
    /// Null when no action has the id; of several with the same id the first in the list wins. The
    /// rules are processed at each call and may put a new list in place, so an action found earlier
    /// need not be in the list any more.
    /// </summary>
    public ActionConfig? GetAction(string actionId)
    {
        this.ProcessDataAccesses(nameof(ActionConfigs));
        return actionConfigs.Find(action => action.ActionId == actionId);
    }

    /// <summary>
    /// The names are those of the public properties, as in the keys of DataAccessDictionary. False
    /// means that the member cannot be set by a rule, which holds for dates, triggers and ids,
    /// among others. A new ruled member needs a case here and a ProcessDataAccesses call before it
    /// is read.
    /// </summary>
    bool IRuleTarget.SetByRule(string property, object value)
    {
        switch (property)
        {
            case nameof(ShouldInstanceOffer): shouldInstanceOffer = RuleValues.To<bool>(value); break;
            case nameof(IsAuto): isAuto = RuleValues.To<bool>(value); break;
            case nameof(IsVisible): isVisible = RuleValues.To<bool>(value); break;
            case nameof(IsEnabled): isEnabled = RuleValues.To<bool>(value); break;
            case nameof(OfferPriority): badgePriority = RuleValues.To<int>(value); break;
            case nameof(StoreChanges): storeChanges = RuleValues.ToList<StoreChanges>(value); break;
            // Goes through SetActions because actions that come from a rule need the offer's name
            // as much as those from content.
            case nameof(ActionConfigs): SetActions(RuleValues.ToList<ActionConfig>(value)); break;
            case nameof(DisplayConfigs): displayConfigs = RuleValues.ToList<PromotionDisplayConfig>(value); break;
            default: return false;
        }
        return true;
    }

    /// <summary>Each counts for this offer.</summary>
    private void SetActions(List<ActionConfig> actions)
    {
        // The list is kept, not copied, and the name is written into its own action objects. An
        // action is stored apart from its offer while a result is awaited, and OfferName then
        // tells where it belongs.
        actionConfigs = actions;
        foreach (var action in actions) action.OfferName = Name;
    }

    protected override void OnCreated()
    {
        // Content may leave the id out; the file's name then serves, so code that saves or
        // compares ids has one to work with.
        if (offerId == "") offerId = Name;
        SetActions(actionConfigs);
        // Has to precede the date checks below. With a start of 100, an end of 500 and nothing set
        // here, the value becomes 500 and passes them; left at -1 it would cause a warning.
        if (endOfActivationDate < 0) endOfActivationDate = endDate;
        if (resumeTriggerConfig is not null && interruptTriggerConfig is null) Log.Error($"Resume trigger requires an interrupt trigger to be defined - {Name}");
        TriggerConfig?[] triggers =
        [
            startTriggerConfig, wakeUpTriggerConfig, badgeEndTriggerConfig, interruptTriggerConfig,
            resumeTriggerConfig, killTriggerConfig, resetTriggerConfig, popupTriggerConfig,
        ];
        // Triggers that are not set are skipped. A mistake is only logged, and the trigger stays
        // in place.
        foreach (var trigger in triggers)
            if (trigger?.Mistake is { } mistake) Log.Error($"Offer \"{Name}\": {trigger.TriggerName} {mistake}");
        // Without an end there is nothing to compare with, so an end of activation that stands
        // alone is kept unchecked.
        if (endDate <= 0) return;
        if (endDate < startDate) Log.Warning($"Offer \"{Name}\": EndDate must be later than startDate");
        // Start 100, end 500 and activation until 500 is accepted, as the two ends may be equal.
        // Activation until 600 fails the first test, and activation until 50 the second; both are
        // then replaced by 500.
        if (endDate >= endOfActivationDate && startDate < endOfActivationDate) return;
        Log.Warning($"Offer \"{Name}\": EndOfActivationDate must be earlier than endDate and later than startDate");
        endOfActivationDate = endDate;
    }
}
