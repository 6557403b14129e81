namespace Foundation.Promotions;

/// <summary>An offer as whoever writes campaigns sees it: its state and its triggers.</summary>
public sealed class SimulationNode(OfferConfig offerRef)
{
    public OfferConfig OfferRef { get; } = offerRef;

    /// <summary>Null when its rules want no such offer.</summary>
    public Offer? Offer => PromoSystem.Instance.GetOffer(OfferRef.OfferName);

    /// <summary>Those that it has, by what they do.</summary>
    public IReadOnlyList<(string Purpose, TriggerConfig Config)> TriggerConfigs { get; } =
    [
        .. new (string, TriggerConfig?)[]
        {
            ("start", offerRef.StartTriggerConfig), ("badge end", offerRef.BadgeEndTriggerConfig),
            ("wake up", offerRef.WakeUpTriggerConfig), ("interrupt", offerRef.InterruptTriggerConfig),
            ("resume", offerRef.ResumeTriggerConfig), ("popup", offerRef.PopupTriggerConfig),
            ("reset", offerRef.ResetTriggerConfig), ("kill", offerRef.KillTriggerConfig),
        }.Where(static trigger => trigger.Item2 is not null).Select(static trigger => (trigger.Item1, trigger.Item2!)),
    ];

    /// <summary>The living triggers, in the same order.</summary>
    public IReadOnlyList<Trigger> Triggers => Offer is not { } offer ? [] :
    [
        .. new Trigger?[]
        {
            offer.StartTrigger, offer.BadgeEndTrigger, offer.WakeUpTrigger, offer.InterruptTrigger,
            offer.ResumeTrigger, offer.PopupTrigger, offer.ResetTrigger, offer.KillTrigger,
        }.OfType<Trigger>(),
    ];
}

/// <summary>A trigger that another one sets off.</summary>
public sealed record SimulationLink(SimulationNode StartNode, TriggerConfig StartTrigger, SimulationNode EndNode, TriggerOnEventConfig EndTrigger, IReadOnlyList<string> MatchedEvents);
