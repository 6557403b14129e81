/*
 * Gives callers one static call per report: it creates the event, sets its fields through an
 * object initializer and queues it at once. The setters and Queue do the checking, so nothing is
 * validated here and a bad argument ends in a log entry, not in an exception from these methods.
 * The second class passes its calls on to the first under a slightly different parameter order.
 */
namespace Foundation.Analytics;

/// <summary>What screens and states call to report something.</summary>
public static class OberranEventFactory
{
    /// <summary>
    /// Queues two separate events, the plain one before the extended one.
    /// </summary>
    public static void ReportClientInitEvent()
    {
        new ClientInit().Queue();
        new ClientInitExtended().Queue();
    }

    public static void ReportPrivacyPolicyConsent(string step, string clickResult, string context) =>
        new PrivacyPolicyConsent { ClickResult = clickResult, Context = context, Step = step }.Queue();

    public static void ReportTutorialEvent(string step) => new TutorialFunnel { Step = step }.Queue();

    public static void ReportMatchEndButtonEvent(string pressedButton) => new MatchEndButton { Button = pressedButton }.Queue();

    /// <param name="entryPoint">Where the player has said it.</param>
    /// <param name="refId">The id of whoever is said to have played unfairly; null when he has none.</param>
    /// <param name="target">His name, which others may have, too.</param>
    public static void ReportTicketEvent(string entryPoint, string? refId, string? target) =>
        new ReportTicket { EntryPoint = entryPoint, RefId = refId!, ReportTarget = target! }.Queue();

    /// <summary>
    /// The null-forgiving marks only quiet the compiler. A null adGroup or campaign reaches Set,
    /// which skips it silently because both fields are optional, so the key is missing from the
    /// JSON. An empty adId is logged as an error, since that field is required.
    /// </summary>
    public static void ReportUaTrackerEvent(string? adGroup, string adId, string? campaign, string network) =>
        new UaTracker { AdGroup = adGroup!, AdId = adId, Campaign = campaign!, Network = network }.Queue();

    public static void ReportImpressionEvent(string featureFamily, string featureSubFamily, string refId, string placement) => new FeatureImpression
    {
        FeatureFamily = featureFamily, FeatureSubFamily = featureSubFamily, RefId = refId, Placement = placement,
    }.Queue();

    /// <summary>The placement comes before the interaction here, and after it in <see cref="FeatureOberranEventReporter"/>.</summary>
    public static void ReportClickEvent(
        string featureFamily, string featureSubFamily, string featureType, string refId, string placement, string interactionType,
        IReadOnlyList<object?> extraInfo) => new FeatureClick
        {
            FeatureFamily = featureFamily, FeatureSubFamily = featureSubFamily, FeatureType = featureType, RefId = refId, Placement = placement,
            InteractionType = interactionType, ExtraInfo = extraInfo,
        }.Queue();
}

/// <summary>
/// Callers here speak of an analyticsId; it is sent as the event's RefId.
/// </summary>
public static class FeatureOberranEventReporter
{
    public static void ReportImpressionEvent(string featureFamily, string featureSubFamily, string analyticsId, string placement) =>
        OberranEventFactory.ReportImpressionEvent(featureFamily, featureSubFamily, analyticsId, placement);

    /// <summary>
    /// Swaps the last two texts into the factory's order. Both are strings, so the compiler would
    /// not notice a mix-up and the values would land under each other's keys.
    /// </summary>
    public static void ReportClickEvent(
        string featureFamily, string featureSubFamily, string featureType, string analyticsId, string interactionType, string placement,
        IReadOnlyList<object?> extraInfo) =>
        OberranEventFactory.ReportClickEvent(featureFamily, featureSubFamily, featureType, analyticsId, placement, interactionType, extraInfo);
}
