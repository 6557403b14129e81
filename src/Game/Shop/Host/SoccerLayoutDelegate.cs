using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>Offers that bring their own popup may always come, others only while none is open.</summary>
public sealed class SoccerLayoutDelegate : UpdatableLayoutDelegate
{
    public override string DisplayTypesAssetCatalogId => "ZelmoraUpdatableLayoutDelegateDisplayTypes";

    public override bool CanShowPromotionDisplayForComponent(IPromotionComponent component) =>
        component is SoccerSingleDisplayComponent or AutoRotatingDisplaysComponent || GameUIManager.Instance.GetTotalInstancesOfLayers([GameUILayers.Popup]) < 1;
}
