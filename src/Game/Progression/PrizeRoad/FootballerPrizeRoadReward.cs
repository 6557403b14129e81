using Foundation.Economy;

namespace Game.Progression;

/// <summary>A prize as a product of the wallet: a footballer's cards, or a pack of them.</summary>
public sealed record FootballerPrizeRoadReward(IProductPropertyValue Prize) : IPrizeRoadReward;
