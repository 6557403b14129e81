/*
 * Turns clicks and impressions in offer displays into analytics events. The public Send methods
 * add what is special to their case, and Post joins it with the offer's ids and the generation
 * type. Post then hands the parameters to the host's AnalyticsDelegate, together with the event's
 * name and its flag's name; the flag is not looked up here.
 */
namespace Foundation.Promotions;

/// <summary>Tells which offers were seen, and what was pressed in them.</summary>
public static class PromoAnalytics
{
    /// <summary>
    /// The names of these enums' members go into the reports in lower case, so renaming a member
    /// changes what is reported.
    /// </summary>
    public enum InteractionType { Action, Close, Cycle }

    public enum DisplayGenerationType { Auto, Manual, Cycle }

    public enum AnalyticEventType { Click, Impression }

    /// <summary>A button that does something.</summary>
    public static void SendClickEvent(ActionConfig action, InteractionType interaction, OfferConfig offer, string displayName, DisplayGenerationType generation) =>
        Post(displayName, AnalyticEventType.Click, offer, generation,
            ("action_id", action.ActionId), ("action_type", ActionDelegate.MapActionTypeName(action.MethodName)),
            ("action_target", action.Parameter), ("interaction_type", Write(interaction, "interactiontypeerror")));

    /// <summary>Closed, or turned to the next one.</summary>
    public static void SendClickEvent(InteractionType interaction, OfferConfig offer, string displayName, DisplayGenerationType generation) =>
        Post(displayName, AnalyticEventType.Click, offer, generation, ("interaction_type", Write(interaction, "interactiontypeerror")));

    /// <summary>
    /// Carries no interaction type, since nothing was pressed.
    /// </summary>
    public static void SendImpressionEvent(OfferConfig offer, string displayName, DisplayGenerationType generation) =>
        Post(displayName, AnalyticEventType.Impression, offer, generation);

    /// <summary>The event's name, and that of the flag which switches it.</summary>
    public static (string EventName, string FlagName) GenerateOberranEventPair(string displayName, AnalyticEventType type)
    {
        // The display "ShopPopup" with Impression gives "promo_shoppopup_impression" and the flag
        // "vyoberran_shoppopup_impression_event_enabled".
        var name = $"{displayName.ToLowerInvariant()}_{Write(type, "eventtypeerror")}";
        return ($"promo_{name}", $"vyoberran_{name}_event_enabled");
    }

    private static void Post(string displayName, AnalyticEventType type, OfferConfig offer, DisplayGenerationType generation, params ReadOnlySpan<(string Name, string Value)> more)
    {
        var parameters = new Dictionary<string, string>
        {
            ["offer_id"] = offer.OfferId, ["family_id"] = offer.FamilyId, ["sub_family_id"] = offer.SubFamilyId, ["generation_type"] = Write(generation, "generationtypeerror"),
        };
        // An extra parameter with the name of a common one would replace it.
        foreach (var (name, value) in more) parameters[name] = value;
        PromoManager.AnalyticsDelegate.PostAnalyticsEvent(GenerateOberranEventPair(displayName, type), parameters);
    }

    /// <param name="error">What reports say where a value has no name.</param>
    private static string Write<T>(T value, string error) where T : struct, Enum => Enum.IsDefined(value) ? value.ToString().ToLowerInvariant() : error;
}
