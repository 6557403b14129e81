using Engine;

namespace Foundation.Promotions;

/// <summary>
/// One offer while the game runs: it waits, becomes active, sleeps, wakes up again, and ends, as the clock and its triggers want it.
/// Its serialized members are what is kept of it.
/// </summary>
public sealed partial class Offer : DataAsset
{
    private const long NoTime = OfferConfig.NoDate;
    private const int MostChanges = 50;

    private OfferConfig? config;
    private bool isAuto, isVisible = true;

    /// <summary>How often its state has changed at the latest moment: triggers that set each other off might lead it round without end.</summary>
    private int changes;
    private long latestMoment;

    /// <summary>A stored one: it works after <see cref="SetConfigAfterLoad"/>.</summary>
    public Offer() { }

    public Offer(OfferConfig config)
    {
        this.config = config;
        (StartTimestamp, EndTimestamp, EndOfActivationTimestamp) = (config.StartDate, config.EndDate, config.EndOfActivationDate);
        (isAuto, isVisible, IsEnabled, OfferPriority) = (config.IsAuto, config.IsVisible, config.IsEnabled, config.OfferPriority);
        CreateTriggers();
        AddDismissTrigger();
    }

    public OfferConfig Config => config ?? throw new InvalidOperationException("A stored offer has no definition yet.");

    /// <summary>What its layouts show has been loaded.</summary>
    public bool IsLoaded { get; set; }

    /// <summary>Its pictures and layouts can be had.</summary>
    public bool IsReady { get; private set; }

    [Serialized] public OfferState OfferState { get; private set; }

    /// <summary>The interrupt trigger has fired, and the resume trigger not yet.</summary>
    public bool IsInterrupted => InterruptPromotion;

    [Serialized]
    public bool IsAuto
    {
        get
        {
            if (config is null) return isAuto;
            config.ProcessDataAccesses(nameof(OfferConfig.IsAuto));
            return isAuto = config.IsAuto;
        }
        private set => isAuto = value;
    }

    /// <summary>When a rule has changed it, places on the screen get or lose the offer.</summary>
    [Serialized]
    public bool IsVisible
    {
        get
        {
            if (config is null) return isVisible;
            config.ProcessDataAccesses(nameof(OfferConfig.IsVisible));
            if (isVisible == config.IsVisible) return isVisible;
            isVisible = config.IsVisible;
            if (isVisible) System.AddOfferToComponents(this);
            else System.RemoveOfferFromComponents(this);
            return isVisible;
        }
        private set => isVisible = value;
    }

    [Serialized] public bool IsEnabled { get; private set; } = true;
    [Serialized] public long StartTimestamp { get; private set; } = NoTime;
    [Serialized] public long EndTimestamp { get; private set; } = NoTime;
    [Serialized] public long EndOfActivationTimestamp { get; private set; } = NoTime;
    [Serialized] public long LastActivationTimestamp { get; private set; } = NoTime;

    /// <summary>-1 before it has begun.</summary>
    [Serialized] public long CurrentTimestamp { get; private set; } = NoTime;

    [Serialized] public int OfferPriority { get; private set; }

    [Serialized] private bool InterruptPromotion { get; set; }

    private static PromoSystem System => PromoSystem.Instance;

    private bool IsPastActivation(long timestamp) => EndOfActivationTimestamp >= 1 && timestamp >= EndOfActivationTimestamp;

    public bool IsOfferKilled() => OfferState == OfferState.Killed;

    /// <summary>Gives a stored offer its definition back. Its dates stay those with which it began.</summary>
    public void SetConfigAfterLoad(OfferConfig definition)
    {
        if (config is not null)
        {
            Log.Warning($"Trying to set state to an offer that already has a valid Config : {config.OfferName}");
            return;
        }
        config = definition;
        definition.ProcessDataAccesses(nameof(OfferConfig.ShouldInstanceOffer));
        if (!definition.ShouldInstanceOffer) return;
        definition.ProcessDataAccesses(nameof(OfferConfig.StoreChanges));
        AttachTriggers();
        AddDismissTrigger();
    }

    public void UpdateIsEnabled(long timestamp)
    {
        Config.ProcessDataAccesses(nameof(OfferConfig.IsEnabled));
        if (Config.IsEnabled == IsEnabled) return;
        IsEnabled = Config.IsEnabled;
        if (!IsEnabled)
        {
            // Only what ends it for good goes on.
            Trigger?[] stopped = [StartTrigger, WakeUpTrigger, ResumeTrigger, BadgeEndTrigger, InterruptTrigger, PopupTrigger, DismissTrigger];
            foreach (var trigger in stopped) trigger?.DisableTrigger();
            System.DeactivateStoreChange(Config.StoreChanges);
            System.OfferDeactivated(this);
            return;
        }
        SetOfferState(OfferState, timestamp, changedVisibility: true);
        if (OfferState != OfferState.Active) return;
        InterruptTrigger?.SetEnableAndUpdate(!IsInterrupted);
        InterruptTrigger?.SetCurrentTimestamp(timestamp);
        ResumeTrigger?.SetEnableAndUpdate(IsInterrupted);
        ResumeTrigger?.SetCurrentTimestamp(timestamp);
    }

    /// <summary>Begins anew, its first date and its action counts included.</summary>
    public void Reset()
    {
        if (!IsEnabled || OfferState is OfferState.NotStarted or OfferState.Killed) return;
        StartTimestamp = Config.StartDate;
        actionInfos.Clear();
        SetOfferState(OfferState.NotStarted, CurrentTimestamp);
    }

    public void UpdateOfferPriority()
    {
        Config.ProcessDataAccesses(nameof(OfferConfig.OfferPriority));
        OfferPriority = Config.OfferPriority;
    }

    public void SetIsReady(bool isReady)
    {
        IsReady = isReady;
        PromoManager.DeliveryDelegate.OfferIsReadyCallback(Config);
        if (!IsEnabled || OfferState != OfferState.Active) return;
        if (isReady) System.AddOfferToComponents(this);
        else System.RemoveOfferFromComponents(this);
    }

    /// <param name="changedVisibility">Enter the present state once more.</param>
    private void SetOfferState(OfferState state, long timestamp, bool changedVisibility = false)
    {
        if (!IsEnabled && state is not (OfferState.NotStarted or OfferState.Killed) && OfferState != OfferState.NotStarted) return;
        // When a rule allows it again, it enters its state now, and then goes through all that it has missed.
        if (timestamp > latestMoment && !changedVisibility) (changes, latestMoment) = (0, timestamp);
        if ((state == OfferState && !changedVisibility) || changes > MostChanges) return;
        if (++changes > MostChanges)
        {
            Log.Error($"Offer \"{Config.OfferName}\": its triggers lead it round without end.");
            return;
        }
        switch (state)
        {
            case OfferState.NotStarted: EnterNotStarted(); return;
            case OfferState.WaitStartTrigger: EnterWaitStartTrigger(timestamp); break;
            case OfferState.Active: EnterActive(timestamp); break;
            case OfferState.WaitWakeUpTrigger: EnterWaitWakeUpTrigger(timestamp); break;
            case OfferState.Killed: EnterKilled(); break;
        }
        if (!isMovingOn) System.SaveOfferData(this);
    }

    private void EnterNotStarted()
    {
        DeactivateOffer();
        (OfferState, CurrentTimestamp, LastActivationTimestamp, InterruptPromotion) = (OfferState.NotStarted, NoTime, NoTime, false);
        foreach (var trigger in TriggersOfLife())
        {
            trigger.DisableTrigger();
            trigger.ResetTrigger();
        }
    }

    private void EnterWaitStartTrigger(long timestamp)
    {
        if (IsPastActivation(timestamp))
        {
            SetOfferState(OfferState.Killed, timestamp);
            return;
        }
        var isNew = OfferState == OfferState.NotStarted;
        OfferState = OfferState.WaitStartTrigger;
        if (isNew)
        {
            KillTrigger?.Arm(timestamp);
            ResetTrigger?.Arm(timestamp);
        }
        // Those triggers may have led elsewhere already.
        if (OfferState != OfferState.WaitStartTrigger) return;
        if (IsEnabled)
        {
            SetUpInterrupt(timestamp);
            if (StartTrigger is null)
            {
                SetOfferState(OfferState.Active, timestamp);
                return;
            }
            StartTrigger.Arm(timestamp);
        }
    }

    private void EnterActive(long timestamp)
    {
        (OfferState, LastActivationTimestamp) = (OfferState.Active, timestamp);
        // One that is paused appears when it goes on.
        if (!IsInterrupted)
        {
            if (!shouldCloseFocusedOfferDisplay) System.ActivateStoreChange(Config.StoreChanges);
            System.OfferActivated(this);
            PopupTrigger?.Arm(timestamp);
        }
        shouldCloseFocusedOfferDisplay = false;
        BadgeEndTrigger?.Arm(timestamp);
        // After its last date each further turn would go on for ever.
        if (OfferState == OfferState.Active && BadgeEndTrigger is { IsOver: true }) SetOfferState(OfferState.Killed, timestamp);
        else PromoManager.DeliveryDelegate.RequestVisualAssets(Config);
    }

    private void EnterWaitWakeUpTrigger(long timestamp)
    {
        DeactivateOffer();
        OfferState = OfferState.WaitWakeUpTrigger;
        if (WakeUpTrigger is null)
        {
            SetOfferState(OfferState.WaitStartTrigger, timestamp);
            return;
        }
        WakeUpTrigger.Arm(timestamp);
        SetUpInterrupt(timestamp);
    }

    private void EnterKilled()
    {
        DeactivateOffer();
        OfferState = OfferState.Killed;
        foreach (var trigger in TriggersOfLife()) trigger.DisableTrigger();
    }
}
