using System.Collections;
using Engine;

namespace Foundation.Promotions;

/// <summary>Leads the values that an offer names for its display into the parts of the layout: one layout serves many offers.</summary>
public sealed class PromoSetComponent : Component
{
    private const string Setter = "Set", SetActive = "SetActive";

    /// <summary>What each named value is for.</summary>
    [Serialized] private Dictionary<string, List<SetNodeItemInformation>> promoSetDictionary = [];

    private int latest;

    /// <summary>The names of the values that the layout knows.</summary>
    public IReadOnlyCollection<string> Sets => promoSetDictionary.Keys;

    /// <summary>All that it touched shows its new value.</summary>
    public bool SetIsReady { get; private set; }

    /// <summary>Something could not be had.</summary>
    public bool HasFailed { get; private set; }

    public Task ProcessPromoSet(Dictionary<string, object> setsInformation) => ProcessPromoSet(setsInformation, null, shouldCheckIfSetIsReady: false);

    public Task ProcessPromoSet(Offer offer, DisplayType displayType, bool shouldCheckIfSetIsReady) =>
        ProcessPromoSet(offer.GetDisplaySetsInformation(displayType) ?? [], offer, shouldCheckIfSetIsReady);

    /// <param name="shouldCheckIfSetIsReady">Wait until all parts show their values.</param>
    public async Task ProcessPromoSet(Dictionary<string, object> setsInformation, Offer? offer, bool shouldCheckIfSetIsReady)
    {
        var turn = ++latest;
        (SetIsReady, HasFailed) = (false, false);
        var isReady = false;
        try
        {
            var reloads = GetReloadableComponents(setsInformation).ConvertAll(component => component.ReloadComponentAsync());
            isReady = !shouldCheckIfSetIsReady || (await Task.WhenAll(reloads)).All(static ready => ready);
        }
        finally
        {
            // Otherwise it shows another offer by now.
            if (turn == latest)
            {
                (SetIsReady, HasFailed) = (isReady, !isReady);
                if (shouldCheckIfSetIsReady && offer is not null) offer.IsLoaded = isReady;
                if (HasFailed && offer is not null && !IsDestroyed) Log.Warning($"The offer \"{offer.Config.CampaignId}/{offer.Config.OfferName}\" names something that its layout cannot show.");
            }
        }
    }

    /// <summary>Hides the layout until it shows its values, and lets it fade in then.</summary>
    public IEnumerator FadeIn(CanvasGroup canvasGroup, float seconds)
    {
        // What cannot be seen cannot be bought.
        (canvasGroup.Alpha, canvasGroup.BlocksPointer) = (0, false);
        yield return new WaitUntil(() => SetIsReady);
        yield return new WaitForEndOfFrame();
        canvasGroup.BlocksPointer = true;
        for (var begin = Time.Now; canvasGroup.Alpha < 1; )
        {
            canvasGroup.Alpha = Math.Min(1, (float)(Time.Now - begin) / seconds);
            yield return null;
        }
    }

    /// <summary>Hands out the values; what was touched has to be reloaded.</summary>
    private List<ReloadableComponent> GetReloadableComponents(Dictionary<string, object> setsInformation)
    {
        var touched = new List<ReloadableComponent>();
        foreach (var (name, value) in setsInformation)
        {
            foreach (var item in promoSetDictionary.GetValueOrDefault(name) ?? [])
            {
                if (item.MethodName == SetActive)
                {
                    item.Target.Owner.SetActive(RuleValues.To<bool>(value));
                    continue;
                }
                if (item.Target is not ReloadableComponent target
                    || !item.MethodName.StartsWith(Setter, StringComparison.Ordinal)
                    || !target.Set(item.MethodName[Setter.Length..], value))
                    throw new FormatException($"\"{Owner.Path}\", set \"{name}\": {item.Target?.GetType().Name ?? "nothing"} has no \"{item.MethodName}\".");
                if (!touched.Contains(target)) touched.Add(target);
            }
        }
        return touched;
    }
}

/// <summary>One use of a value: "SetActive" shows or hides the target's object, others set something of a reloadable component.</summary>
[Serialized]
public sealed class SetNodeItemInformation
{
    public string MethodName = "";
    public Component Target = null!;
}
