/*
 * Finds the next activation among several recurring dates. Each date calculates its own next time
 * from the given timestamp, and the earliest of these goes to TriggerOnDateBase.
 */
using Engine;

namespace Foundation.Promotions;

[Serialized]
public sealed class TriggerOnRecurringDateConfig : TriggerConfig
{
    [Serialized] private List<RecurringDate> recurringDates = [];

    public IReadOnlyList<RecurringDate> RecurringDates => recurringDates;

    public override string? Mistake => recurringDates.Count == 0 ? "must define activation dates." : null;

    public override Trigger InstantiateTrigger(Action callback) => new TriggerOnRecurringDate(this, callback);
}

[Serialized]
public sealed class TriggerOnRecurringDate : TriggerOnDateBase
{
    public TriggerOnRecurringDate() { }

    public TriggerOnRecurringDate(TriggerOnRecurringDateConfig config, Action callback) : base(config, callback) { }

    protected override long GetClosestActivationTimestamp(long timestamp)
    {
        if (Config is not TriggerOnRecurringDateConfig config) return Unset;
        // From 100, dates that answer 100, 250 and 180 give 180: the time must lie after the given
        // one, or the same moment would be chosen again. Unset if none does.
        return config.RecurringDates.Select(date => date.CalculateNextTimestamp(timestamp)).Where(next => next > timestamp).DefaultIfEmpty(Unset).Min();
    }
}
