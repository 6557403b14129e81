namespace Game.Shop;

/// <summary>Names a kind of display by its number, such as the shop's section of coins.</summary>
public readonly record struct DisplayType(int LayoutType)
{
    public const int InvalidValue = int.MinValue;
}
