namespace Shared;

/// <summary>One pack of each kind that the game can open.</summary>
public static class PackKinds
{
    public static readonly string[] All =
    [
        "pack_boot_tier_01", "pack_golden_boot", "pack_fan", "pack_level", "pack_golden_level",
        "street_pack_1", "city_pack_1", "star_pack_1",
    ];
}
