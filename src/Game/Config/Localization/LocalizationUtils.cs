/*
 * Splits the device's language setting into lower-case language and region codes.
 */
using Game.Core;

namespace Game.Config;

public static class LocalizationUtils
{
    /// <param name="Id">The device's whole text, "en-US".</param>
    public sealed record LanguageComponents(string LanguageCode, string RegionCode, string Id);

    public static LanguageComponents GetSystemLanguageComponents()
    {
        var id = DeviceInfo.GetSystemLanguage();
        // "en-US" gives "en" and "us"; "en" alone gives an empty region.
        var parts = id.ToLowerInvariant().Split('-');
        return new LanguageComponents(parts[0], parts.ElementAtOrDefault(1) ?? "", id);
    }
}
