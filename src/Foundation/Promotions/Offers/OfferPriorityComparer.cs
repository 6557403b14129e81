/*
 * Ranks offers by a chain of keys, each consulted only when those before it decide nothing: type,
 * priority, remaining badge time, last activation, name.
 */
namespace Foundation.Promotions;

/// <summary>Whoever comes first is shown first.</summary>
public sealed class OfferPriorityComparer : IComparer<Offer>
{
    public int Compare(Offer? a, Offer? b)
    {
        if (a == b || a is null || b is null) return 0;
        // The operands are swapped to sort downwards: Triggered (150) comes before TimeBased
        // (100).
        if (a.Config.OfferType != b.Config.OfferType) return b.Config.OfferType.CompareTo(a.Config.OfferType);
        if (a.OfferPriority != b.OfferPriority) return b.OfferPriority.CompareTo(a.OfferPriority);
        var (left, right) = (a.GetBadgeRemainingTime(), b.GetBadgeRemainingTime());
        // Whoever goes sooner; those without an end don't take part.
        if (left > 0 && right > 0 && left != right) return left.CompareTo(right);
        // The latest activated leads; ordinal names settle ties alike in every culture.
        return a.LastActivationTimestamp != b.LastActivationTimestamp
            ? b.LastActivationTimestamp.CompareTo(a.LastActivationTimestamp)
            : string.CompareOrdinal(a.Config.OfferName, b.Config.OfferName);
    }
}
