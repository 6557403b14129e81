using Foundation.Economy;
using Game.Footballers;

namespace Game.Progression;

/// <summary>A prize as a product of the wallet.</summary>
public sealed class FootballerPrizeRoadReward(IProductPropertyValue productPropertyValue) : IPrizeRoadReward
{
    /// <summary>Null when the prize is something else, a pack for example.</summary>
    public Footballer? Footballer { get; } =
        FootballersManager.Instance?.AllFootballers.GetFootballerByProductName(productPropertyValue.Product.Name);
}
