/*
 * Activates on dates listed in its definition; the base class keeps the clock and decides when one
 * has come, and this class only looks up the next.
 */
using Engine;

namespace Foundation.Promotions;

[Serialized]
public sealed class TriggerOnDateConfig : TriggerConfig
{
    public List<long> ActivationDates = [];

    public override string? Mistake => ActivationDates.Count == 0 ? "must define activation dates." : null;

    public override Trigger InstantiateTrigger(Action callback) => new TriggerOnDate(this, callback);
}

[Serialized]
public sealed class TriggerOnDate : TriggerOnDateBase
{
    public TriggerOnDate() { }

    public TriggerOnDate(TriggerOnDateConfig config, Action callback) : base(config, callback) { }

    /// <summary>
    /// The list needs no order: after 100, [300, 100] gives 300, and after 300 it gives -1.
    /// </summary>
    protected override long GetClosestActivationTimestamp(long timestamp) =>
        (Config as TriggerOnDateConfig)?.ActivationDates.Where(date => date > timestamp).DefaultIfEmpty(Unset).Min() ?? Unset;
}
