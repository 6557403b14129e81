/*
 * Takes the events of offers: the base class drops them, while the subclass queues each under its
 * event name with the parameters as JSON, and does not read the flag's name.
 */
using Foundation.Analytics;

namespace Foundation.Promotions;

public class AnalyticsDelegate
{
    /// <param name="names">The event's, and that of the flag which switches it.</param>
    public virtual void PostAnalyticsEvent((string EventName, string FlagName) names, Dictionary<string, string> eventParameters) { }
}

public sealed class OberranAnalyticsDelegate : AnalyticsDelegate
{
    public override void PostAnalyticsEvent((string EventName, string FlagName) names, Dictionary<string, string> eventParameters) =>
        Oberran.Instance.Queue(names.EventName, Rules.Json.Serialize(eventParameters));
}
