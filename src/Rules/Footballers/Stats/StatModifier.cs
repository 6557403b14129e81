namespace Rules.Footballers;

/// <summary>In the order in which they apply.</summary>
public enum ModifierType
{
    ScaledFlat,
    AdditivePercentage,
    MultiplicativePercentage,
    NonScaledFlat,
    Overridden,
}

/// <param name="value">Percentages are fractions: -0.2 takes a fifth away.</param>
/// <param name="modifierType">How the value applies.</param>
/// <param name="source">Who added it and may take it back: an object, or a name.</param>
public sealed class StatModifier(float value, ModifierType modifierType, object source)
{
    public float Value => value;
    public ModifierType ModifierType => modifierType;
    public object Source => source;
}
