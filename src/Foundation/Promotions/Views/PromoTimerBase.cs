/*
 * Writes the time that an offer has left into a label. Setup runs when an offer is set and
 * whenever the object is activated: it reads the end time and writes the first text through
 * OnFrame. After that OnFrame compares the time left in each frame and writes only when it has
 * changed.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>Counts down to the offer's end.</summary>
public abstract class PromoTimerBase : Component, IOfferDependent
{
    /// <summary>Takes the time in its place {0}; empty for the bare time.</summary>
    [Serialized] private string originalString = "";

    [Serialized] private bool localizeString;

    /// <summary>How many units of time it shows, from the largest on.</summary>
    [Serialized] private uint numberOfDateComponents = 3;

    private Offer? offer;
    private double offerEndTimestamp;
    private TimeSpan? shown;

    public bool SetOffer(Offer offer)
    {
        this.offer = offer;
        Setup();
        return true;
    }

    protected abstract void SetTextComponentText(string text);

    protected override void OnActivated() => Setup();

    protected override void OnFrame()
    {
        // The var pattern matches any value and just names it; the comparison spares the lookups
        // and the label while the time is the same.
        if (offer is null || offer.GetRemainingActiveTime(offerEndTimestamp) is var left && left == shown) return;
        shown = left;
        var time = PromoManager.TimerDelegate.GetTimeLeftString(left, numberOfDateComponents);
        var words = PromoManager.LocalizationDelegate;
        var pattern = localizeString ? words.GetLocalizedString(originalString) : originalString;
        SetTextComponentText(pattern == "" ? time : words.ReplaceString(pattern, time));
    }

    private void Setup()
    {
        // Null equals no time left, so the OnFrame call below writes even if the new offer has
        // exactly the time that was shown last.
        shown = null;
        if (offer is null)
        {
            SetTextComponentText("");
            return;
        }
        // Kept until the next Setup; OnFrame does not ask for the end again.
        offerEndTimestamp = offer.GetEndTimestamp();
        OnFrame();
    }
}

[Requires(typeof(Label))]
public sealed class PromoTimer : PromoTimerBase
{
    protected override void SetTextComponentText(string text) => GetComponent<Label>()!.Text = text;
}

[Requires(typeof(RichLabel))]
public sealed class PromoTimerRichTextComponent : PromoTimerBase
{
    protected override void SetTextComponentText(string text) => GetComponent<RichLabel>()!.Text = text;
}
