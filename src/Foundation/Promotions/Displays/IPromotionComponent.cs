namespace Foundation.Promotions;

/// <summary>A place on the screen that shows offers.</summary>
public interface IPromotionComponent
{
    /// <summary>How what it shows now came there.</summary>
    PromoAnalytics.DisplayGenerationType DisplayGenerationType { get; }

    DisplayType[] DisplayTypes { get; }

    /// <summary>It opens offers by itself.</summary>
    bool ShowsAutoDisplays { get; }

    /// <summary>How many offers it wants; -1 for any number.</summary>
    int NumberOfDisplays { get; }

    bool IsShowingDisplay { get; }
    bool IsActiveAndEnabled { get; }
    bool ShouldSendAnalyticsEvents { get; }

    /// <param name="offers">All that it has now.</param>
    void OnOfferIsReady(Offer offer, List<Offer> offers);

    void OnOfferDeactivated(Offer offer);
    void OnRegister(List<Offer> offers);
    bool OfferMeetsRequirementsToShow(Offer offer);

    /// <summary>Somebody asks for this offer.</summary>
    bool ShowOffer(Offer offer);

    DisplayType GetMainDisplayType(bool isAnalyticsDisplayType);
    void CloseDisplay();

    /// <summary>Another display has closed: perhaps it is its turn.</summary>
    void Refresh();
}
