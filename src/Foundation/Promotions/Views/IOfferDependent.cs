namespace Foundation.Promotions;

/// <summary>A part of a layout that needs to know the offer.</summary>
public interface IOfferDependent
{
    /// <returns>Whether it took it.</returns>
    bool SetOffer(Offer offer);
}
