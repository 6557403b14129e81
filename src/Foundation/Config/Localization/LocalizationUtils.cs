/*
 * Finds a language's code by its position in an array, and splits the device's language text into
 * lower-case parts.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Config;

public static class LocalizationUtils
{
    /// <summary>In the order of <see cref="SystemLanguage"/>.</summary>
    private static readonly string[] LanguageCodes =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is", "id",
        "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro", "ru", "sh", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi", "zh-Hans", "zh-Hant",
    ];

    /// <param name="Id">The device's whole text, "en-US".</param>
    public sealed record LanguageComponents(string LanguageCode, string RegionCode, string Id);

    /// <summary>Null for a value that is no language.</summary>
    public static string? GetLanguageCode(SystemLanguage language) => LanguageCodes.ElementAtOrDefault((int)language);

    /// <summary>
    /// "en-US" gives "en", "us" and the unchanged "en-US". Without a hyphen the RegionCode is
    /// empty; with more than one, only the second part counts, so "zh-Hans-CN" gives "hans".
    /// </summary>
    public static LanguageComponents GetSystemLanguageComponents()
    {
        var id = DeviceInfo.GetSystemLanguage();
        var parts = id.ToLowerInvariant().Split('-');
        return new LanguageComponents(parts[0], parts.ElementAtOrDefault(1) ?? "", id);
    }
}
