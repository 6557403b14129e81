using Engine;

namespace Game.Shop;

/// <summary>The objects of an item in view.</summary>
public class ShopViewsHolder(ShopModel shopModel) : ItemHolder
{
    /// <summary>The item that it shows now.</summary>
    public ShopModel ShopModel { get; private set; } = shopModel;

    public virtual bool CanPresent(ShopModel model) => model.Template == ShopModel.Template;

    public virtual void UpdateViewsHolder(ShopModel model) => ShopModel = model;
}

/// <summary>The objects of an item that shows offers.</summary>
public abstract class PromoViewsHolder(ShopModel shopModel, ShopDisplayComponent promotionComponent) : ShopViewsHolder(shopModel)
{
    /// <summary>An impression has been told: once for each holder.</summary>
    public bool Shown { get; private set; }

    /// <summary>Nothing that it holds could be filled.</summary>
    public bool HasFailed => Views.All(static view => view.HasFailed);

    /// <summary>In the order of the item's offers.</summary>
    protected abstract IReadOnlyList<OfferView> Views { get; }

    public async Task ProcessPromotions()
    {
        var (offers, type) = (ShopModel.Offers, ShopModel.DisplayType);
        if (!Shown)
            foreach (var pair in offers) promotionComponent.SetOfferShownAndSendAnalytics(pair.Offer, type);
        Shown = true;
        await Task.WhenAll(offers.Zip(Views, (pair, view) => view.Show(pair.Offer, type)));
    }

    protected OfferView MakeView(SceneObject layout) =>
        new(layout, promotionComponent, offer => promotionComponent.UpdateCurrentOfferAndDisplayType(offer, ShopModel.DisplayType));
}

public sealed class SimpleLayoutViewsHolder(SimpleLayoutModel model, ShopDisplayComponent promotionComponent) : PromoViewsHolder(model, promotionComponent)
{
    private OfferView[] views = [];

    protected override IReadOnlyList<OfferView> Views => views;

    protected override void CollectViews() => views = [MakeView(Root.Owner)];
}

/// <summary>Holds the views of all offers of its item, and so can show no other one.</summary>
public sealed class GridLayoutViewsHolder(GridLayoutModel model, ShopDisplayComponent promotionComponent) : PromoViewsHolder(model, promotionComponent)
{
    private readonly List<(OfferTemplatePair Offer, OfferView View)> views = [];

    protected override IReadOnlyList<OfferView> Views => views.ConvertAll(static view => view.View);

    public override bool CanPresent(ShopModel model) => model == ShopModel;

    /// <summary>Also after it was out of view: offers may have gone meanwhile.</summary>
    public override void UpdateViewsHolder(ShopModel model)
    {
        base.UpdateViewsHolder(model);
        RemoveGoneOffers();
    }

    public void RemoveGoneOffers()
    {
        foreach (var (_, view) in views.FindAll(IsGone)) view.Layout.Destroy();
        views.RemoveAll(IsGone);
    }

    protected override void CollectViews()
    {
        var grid = Root.Owner.GetComponentInChildren<GridLayout>()!.Owner;
        foreach (var pair in ShopModel.Offers) views.Add((pair, MakeView(pair.Template!.Copy(grid))));
    }

    private bool IsGone((OfferTemplatePair Offer, OfferView View) view) => !ShopModel.Offers.Contains(view.Offer);
}
