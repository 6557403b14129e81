using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Foundation.Promotions;

/// <summary>Names a kind of display by its number, such as the shop's section of coins.</summary>
public readonly record struct DisplayType(int LayoutType) : IParsable<DisplayType>
{
    public const int InvalidValue = int.MinValue;

    /// <summary>"Error" when the layouts know no such number.</summary>
    public string GetName() => PromoManager.LayoutDelegate.GetPromotionDisplayTypes().GetValueOrDefault(LayoutType) ?? "Error";

    /// <summary>The number, as content writes it.</summary>
    public override string ToString() => LayoutType.ToString(CultureInfo.InvariantCulture);

    public static DisplayType Parse(string s, IFormatProvider? provider) => new(int.Parse(s, provider));

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out DisplayType result)
    {
        var isNumber = int.TryParse(s, provider, out var number);
        result = new DisplayType(number);
        return isNumber;
    }
}
