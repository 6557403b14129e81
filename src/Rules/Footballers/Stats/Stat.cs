/*
 * Works out a stat's total from a base value and a list of modifiers, each tagged with the source
 * that may take it back. Adding or removing modifiers only marks the total as stale; the next read
 * of TotalValue runs CalculateTotal once and keeps the result for later reads.
 */
namespace Rules.Footballers;

/// <summary>
/// A base value changed by modifiers. The total is worked out only after a change; a fresh stat tells its base value as it is.
/// </summary>
public abstract class Stat
{
    private readonly bool roundToInt;
    private float totalValue;
    private bool isDirty;

    protected Stat(float baseValue, bool roundToInt, float minCap, float maxCap)
    {
        (BaseValue, this.roundToInt, MinCap, MaxCap) = (baseValue, roundToInt, minCap, maxCap);
        totalValue = baseValue;
    }

    public float BaseValue { get; }
    public float MinCap { get; }
    public float MaxCap { get; }

    /// <summary>Whole numbers only.</summary>
    protected bool IsRounded => roundToInt;

    private List<StatModifier> Modifiers { get; } = [];

    /// <summary>Halves are rounded away from zero.</summary>
    public float TotalValue
    {
        get
        {
            if (!isDirty) return totalValue;
            isDirty = false;
            return totalValue = CalculateTotal();
        }
    }

    public static int ModifierSortByType(StatModifier first, StatModifier second) => first.ModifierType.CompareTo(second.ModifierType);

    public bool AddModifier(params ReadOnlySpan<StatModifier> modifiers)
    {
        Modifiers.AddRange(modifiers);
        isDirty = true;
        return true;
    }

    /// <returns>Whether the total may have changed.</returns>
    public bool RemoveModifiersBySource(object source)
    {
        // An earlier change that was not read yet must stay marked, hence |= and not =. The result
        // can therefore be true though this source had no modifier. Sources match by Equals, so
        // equal names are one source.
        isDirty |= Modifiers.RemoveAll(modifier => modifier.Source.Equals(source)) > 0;
        return isDirty;
    }

    private float CalculateTotal()
    {
        Modifiers.Sort(ModifierSortByType);
        float scaled = BaseValue, additive = 1, multiplicative = 1, flat = 0, overridden = 0;
        foreach (var modifier in Modifiers)
        {
            switch (modifier.ModifierType)
            {
                case ModifierType.ScaledFlat:
                    scaled += modifier.Value;
                    break;
                case ModifierType.AdditivePercentage:
                    additive += modifier.Value;
                    break;
                case ModifierType.MultiplicativePercentage:
                    multiplicative *= 1 + modifier.Value;
                    break;
                case ModifierType.NonScaledFlat:
                    flat += modifier.Value;
                    break;
                case ModifierType.Overridden:
                    overridden = modifier.Value;
                    break;
            }
        }
        // Base 100 with scaled 20, additive 0.1 and 0.2, multiplicative -0.5 and flat 5 gives 0.5
        // * (1.3 * 120) + 5 = 83. An override above 0 replaces all that, but is still capped and
        // rounded below; one of 0 or less is ignored.
        var total = overridden > 0 ? overridden : flat + multiplicative * (additive * scaled);
        total = total < MinCap ? MinCap : total > MaxCap ? MaxCap : total;
        return roundToInt ? (float)Math.Round((double)total, MidpointRounding.AwayFromZero) : total;
    }
}
