using Engine;

namespace Foundation.Promotions;

/// <summary>What moves an offer on.</summary>
public sealed partial class Offer
{
    private const string DISMISS_TRIGGER_NAME = "DismissTrigger";
    private const string DISMISS_DISPLAYS_EVENT = "DismissDisplays";

    [Serialized] public Trigger? StartTrigger { get; private set; }
    [Serialized] public Trigger? WakeUpTrigger { get; private set; }
    [Serialized] public Trigger? BadgeEndTrigger { get; private set; }
    [Serialized] public Trigger? InterruptTrigger { get; private set; }
    [Serialized] public Trigger? ResumeTrigger { get; private set; }
    [Serialized] public Trigger? KillTrigger { get; private set; }
    [Serialized] public Trigger? ResetTrigger { get; private set; }
    [Serialized] public Trigger? PopupTrigger { get; private set; }

    /// <summary>Fires when others ask for all displays of the offer to go.</summary>
    [Serialized] public TriggerOnEvent? DismissTrigger { get; private set; }

    public void EnableDismissTrigger() => DismissTrigger!.EnableTrigger();

    public void ActivatePopUpTriggerAndDeactivateDismissTrigger()
    {
        if (PopupTrigger is { ReachedMaxActivations: false }) PopupTrigger.Arm(CurrentTimestamp);
        DismissTrigger!.ResetTrigger();
        DismissTrigger.DisableTrigger();
    }

    private void CreateTriggers()
    {
        StartTrigger = Config.StartTriggerConfig?.InstantiateTrigger(StartTriggerActivated);
        WakeUpTrigger = Config.WakeUpTriggerConfig?.InstantiateTrigger(WakeUpTriggerActivated);
        BadgeEndTrigger = Config.BadgeEndTriggerConfig?.InstantiateTrigger(BadgeEndTriggerActivated);
        InterruptTrigger = Config.InterruptTriggerConfig?.InstantiateTrigger(InterruptTriggerActivated);
        ResumeTrigger = Config.ResumeTriggerConfig?.InstantiateTrigger(ResumeTriggerActivated);
        KillTrigger = Config.KillTriggerConfig?.InstantiateTrigger(KillTriggerActivated);
        ResetTrigger = Config.ResetTriggerConfig?.InstantiateTrigger(ResetTriggerActivated);
        PopupTrigger = Config.PopupTriggerConfig?.InstantiateTrigger(PopupTriggerActivated);
    }

    /// <summary>An update of the content may have taken the definition of a stored trigger: it then goes, too.</summary>
    private void AttachTriggers()
    {
        StartTrigger = Attach(StartTrigger, Config.StartTriggerConfig, StartTriggerActivated);
        BadgeEndTrigger = Attach(BadgeEndTrigger, Config.BadgeEndTriggerConfig, BadgeEndTriggerActivated);
        KillTrigger = Attach(KillTrigger, Config.KillTriggerConfig, KillTriggerActivated);
        ResetTrigger = Attach(ResetTrigger, Config.ResetTriggerConfig, ResetTriggerActivated);
        PopupTrigger = Attach(PopupTrigger, Config.PopupTriggerConfig, PopupTriggerActivated);
        ResumeTrigger = Attach(ResumeTrigger, Config.ResumeTriggerConfig, ResumeTriggerActivated);
        WakeUpTrigger = Attach(WakeUpTrigger, Config.WakeUpTriggerConfig, WakeUpTriggerActivated);
        InterruptTrigger = Attach(InterruptTrigger, Config.InterruptTriggerConfig, InterruptTriggerActivated);
        // Nothing might end its pause.
        InterruptPromotion &= InterruptTrigger is not null;
    }

    private static Trigger? Attach(Trigger? stored, TriggerConfig? definition, Action callback) =>
        stored is null || definition is null ? null : Trigger.Continue(stored, definition, callback);

    private void AddDismissTrigger()
    {
        var definition = TriggerOnEventConfig.GenerateConfig(DISMISS_TRIGGER_NAME, 1, new MultiTriggerEventInfo { EventsNames = [$"{DISMISS_DISPLAYS_EVENT}_{Config.OfferName}"] });
        if (DismissTrigger is null) DismissTrigger = new TriggerOnEvent(definition, DismissTriggerActivated);
        else DismissTrigger.SetConfigAfterLoad(definition, DismissTriggerActivated);
    }

    /// <summary>All but the one that lets it begin anew.</summary>
    private IEnumerable<Trigger> TriggersOfLife() =>
        ((Trigger?[])[StartTrigger, WakeUpTrigger, KillTrigger, ResumeTrigger, BadgeEndTrigger, InterruptTrigger, PopupTrigger, DismissTrigger]).OfType<Trigger>();

    /// <summary>Events, and dates that had passed before it waited for them, come now.</summary>
    private long ActivationTimeOf(Trigger trigger) => trigger is { KnowsItsTime: true, LastActivationTimestamp: >= 0 } ? trigger.LastActivationTimestamp : CurrentTimestamp;

    /// <summary>It has fired: its time, and it sleeps.</summary>
    private long PutAside(Trigger trigger)
    {
        var time = ActivationTimeOf(trigger);
        trigger.SoftResetTrigger();
        trigger.DisableTrigger();
        return time;
    }

    private void SetUpInterrupt(long timestamp)
    {
        if (InterruptTrigger is null) return;
        // A pause that a date has begun goes on in the next turn. Where nothing else ends it, the turn does, as long as further dates will begin it anew.
        if (IsInterrupted && InterruptTrigger is TriggerOnDateBase && (ResumeTrigger is not null || InterruptTrigger.IsOver))
        {
            ResumeTrigger?.Arm(timestamp);
            return;
        }
        InterruptPromotion = false;
        ResumeTrigger?.DisableTrigger();
        InterruptTrigger.SoftResetTrigger();
        InterruptTrigger.Arm(timestamp);
    }

    private void StartTriggerActivated()
    {
        if (!IsEnabled || OfferState != OfferState.WaitStartTrigger) return;
        if (IsPastActivation(CurrentTimestamp)) SetOfferState(OfferState.Killed, CurrentTimestamp);
        else SetOfferState(OfferState.Active, PutAside(StartTrigger!));
    }

    private void WakeUpTriggerActivated()
    {
        if (!IsEnabled) return;
        if (OfferState != OfferState.WaitWakeUpTrigger)
        {
            Log.Info($"PromotionOffer {Config.OfferName} WakeUpTriggerActivated: Not waiting for wake up trigger, skipping...");
            return;
        }
        SetOfferState(OfferState.WaitStartTrigger, PutAside(WakeUpTrigger!));
    }

    private void BadgeEndTriggerActivated()
    {
        if (!IsEnabled || OfferState != OfferState.Active) return;
        var time = PutAside(BadgeEndTrigger!);
        PopupTrigger?.ResetTrigger();
        PopupTrigger?.DisableTrigger();
        SetOfferState(OfferState.WaitWakeUpTrigger, time);
    }

    // A pause and its end follow each other as they were due, however long the player was away.
    private void InterruptTriggerActivated()
    {
        var time = ActivationTimeOf(InterruptTrigger!);
        InterruptPromotion = true;
        InterruptTrigger!.DisableTrigger();
        System.DeactivateStoreChange(Config.StoreChanges);
        System.OfferDeactivated(this);
        PopupTrigger?.DisableTrigger();
        ResumeTrigger?.SoftResetTrigger();
        ResumeTrigger?.Arm(time);
    }

    private void ResumeTriggerActivated()
    {
        var time = ActivationTimeOf(ResumeTrigger!);
        InterruptPromotion = false;
        ResumeTrigger!.DisableTrigger();
        if (OfferState == OfferState.Active)
        {
            PopupTrigger?.EnableTrigger();
            System.OfferActivated(this);
            System.AddOfferToComponents(this);
            System.ActivateStoreChange(Config.StoreChanges);
        }
        InterruptTrigger?.SoftResetTrigger();
        InterruptTrigger?.Arm(time);
    }

    private void KillTriggerActivated()
    {
        if (OfferState is not (OfferState.NotStarted or OfferState.Killed)) SetOfferState(OfferState.Killed, ActivationTimeOf(KillTrigger!));
    }

    private void ResetTriggerActivated()
    {
        // A date that had passed before the offer began has nothing to reset.
        if (OfferState is OfferState.NotStarted or OfferState.Killed || ResetTrigger is { KnowsItsTime: true, LastActivationTimestamp: < 0 }) return;
        // It begins with the next clock, which may come after a restart, and not at its first date.
        StartTimestamp = NoTime;
        SetOfferState(OfferState.NotStarted, CurrentTimestamp);
    }

    private void PopupTriggerActivated()
    {
        PopupTrigger!.SoftResetTrigger();
        if (!IsEnabled) return;
        // The displays open it again, as if it were new.
        ForgetShown();
        PopupTrigger.DisableTrigger();
        System.AddOfferToComponents(this);
    }

    private void DismissTriggerActivated()
    {
        System.RemoveOfferFromComponents(this);
        ActivatePopUpTriggerAndDeactivateDismissTrigger();
    }
}
