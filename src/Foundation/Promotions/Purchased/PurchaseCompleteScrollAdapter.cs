/*
 * Lays out the cards of a transaction as a virtual list. LoadLayouts turns the product ids into
 * Data, one model per id in the same order, and then resets the list. The overrides answer the
 * list from Data by index, so Data has to be in place before ResetItems.
 */
using Engine;

namespace Foundation.Promotions;

/// <param name="Data">What the card's promotion set is told.</param>
public sealed record PurchaseCompleteModel(Template Template, float Width, Dictionary<string, object> Data);

/// <summary>A row of cards, in the middle while there is room.</summary>
public sealed class PurchaseCompleteScrollAdapter : VirtualList<PurchaseCompleteScrollParams, PurchaseCompleteViewsHolder>
{
    public IReadOnlyList<PurchaseCompleteModel> Data { get; private set; } = [];

    public void LoadLayouts(string transactionId, IReadOnlyList<string> productIds, LoadLayoutsEvaluation evaluation)
    {
        Data = [.. productIds.Select(productId =>
        {
            // The first entry that the evaluation accepts wins; a product that none fits gets the
            // default.
            var fitting = Parameters.ParamsConfiguration
                .Where(entry => evaluation(entry.Key, productId))
                .Select(static entry => entry.Value)
                .FirstOrDefault(Parameters.DefaultConfigurationData);
            return new PurchaseCompleteModel(fitting.Template, fitting.CardWidth, fitting.Describe(transactionId, productId));
        })];
        // Three cards of 200 with a spacing of 20 make 640, which leaves 180 on the left in a view
        // of 1000. A row longer than the view gets 0, and Math.Max keeps an empty list from
        // counting -1 gaps.
        var length = Data.Sum(static card => card.Width) + Math.Max(0, Data.Count - 1) * Parameters.Spacing;
        Parameters.ContentPadding = Parameters.ContentPadding with { Left = (int)Math.Max(0, (ViewLength - length) / 2) };
        ResetItems(Data.Count);
    }

    protected override PurchaseCompleteViewsHolder CreateHolder(int index)
    {
        var holder = new PurchaseCompleteViewsHolder(Data[index].Template);
        holder.Create(holder.Template, Content!, index);
        return holder;
    }

    /// <summary>
    /// A holder's views come from its template, so it can't serve a card that has another one.
    /// </summary>
    protected override bool MayReuse(PurchaseCompleteViewsHolder holder, int index) => holder.Template == Data[index].Template;

    protected override void UpdateHolder(PurchaseCompleteViewsHolder holder) => holder.Show(Data[holder.ItemIndex], this);

    protected override void CollectItemSizes(ListChange change, int count, int index, ItemSizes sizes)
    {
        // LoadLayouts replaces Data as a whole, so the sizes are all written again, whatever the
        // change was.
        for (var i = 0; i < Data.Count; i++) sizes[i] = Data[i].Width;
    }
}

public sealed class PurchaseCompleteViewsHolder(Template template) : ItemHolder
{
    private const float FadeInSeconds = 0.2f;

    private PromoSetComponent? promoSetComponent;
    private CanvasGroup? canvasGroup;

    public Template Template => template;

    public void Show(PurchaseCompleteModel card, PurchaseCompleteScrollAdapter list)
    {
        // Not awaited, so the set may still be unready at the check below. Then the card fades in;
        // otherwise it gets full alpha at once, whatever a reused holder had before.
        promoSetComponent?.ProcessPromoSet(card.Data).Forget();
        if (canvasGroup is null) return;
        if (promoSetComponent is { SetIsReady: false }) list.StartRoutine(promoSetComponent.FadeIn(canvasGroup, FadeInSeconds));
        else canvasGroup.Alpha = 1;
    }

    protected override void CollectViews() =>
        (promoSetComponent, canvasGroup) = (Root.Owner.GetComponentInChildren<PromoSetComponent>(), Root.Owner.GetComponentInChildren<CanvasGroup>());
}
