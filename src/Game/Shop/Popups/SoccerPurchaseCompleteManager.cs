using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>Currencies have cards of their own, anything else has that of its kind.</summary>
public sealed class SoccerPurchaseCompleteManager : PurchaseCompleteManager
{
    protected override bool LoadLayoutsEvaluation(string configurationKey, string productId) => WyxHelper.GetProduct(productId)?.Type switch
    {
        "currency" => base.LoadLayoutsEvaluation(configurationKey, productId),
        var type => type == configurationKey,
    };
}

/// <summary>The face of a footballer, by the name of his product.</summary>
public sealed class PortraitAssetComponent : AssetComponent<Engine.Picture>
{
    protected override string AssetKey => $"pictures/portraits/{base.AssetKey}";

    protected override void OnAssetSuccessfullyLoaded(Engine.Picture asset) => GetComponent<Engine.Image>()!.Picture = asset;
}
