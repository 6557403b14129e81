namespace Rules.Footballers;

/// <summary>A stat with an amount that is spent, between the lowest value and the total.</summary>
public abstract class ResourcedStat : Stat
{
    private float currentValue;

    protected ResourcedStat(float baseValue, bool roundToInt, float minCap, float maxCap)
        : base(baseValue, roundToInt, minCap, maxCap) => currentValue = TotalValue;

    /// <summary>Kept within its limits when it is read; halves are rounded to even.</summary>
    public float CurrentValue
    {
        get
        {
            var total = TotalValue;
            if (currentValue < MinCap) currentValue = MinCap;
            else if (currentValue > total) currentValue = total;
            if (IsRounded) currentValue = (int)Math.Round((double)currentValue, MidpointRounding.ToEven);
            return currentValue;
        }
        set => currentValue = value;
    }

    public bool IsMinimumValue => CurrentValue <= MinCap;

    /// <summary>Takes over the total of its maximum and fills up to it. A maximum of 0 or less leaves the own base value in force.</summary>
    public void ResetTo(Stat maximum)
    {
        RemoveModifiersBySource(maximum);
        AddModifier(new StatModifier(maximum.TotalValue, ModifierType.Overridden, maximum));
        currentValue = TotalValue;
    }
}
