namespace Foundation.Promotions;

/// <summary>Yes and No override a setting, Default leaves it as it is.</summary>
public enum TernaryBoolean
{
    Default = 0,
    Yes = 10,
    No = 20,
}

public static class TernaryBooleanExtensions
{
    public static bool Or(this TernaryBoolean value, bool setting) => value == TernaryBoolean.Default ? setting : value == TernaryBoolean.Yes;
}
