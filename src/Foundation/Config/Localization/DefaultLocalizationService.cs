/*
 * Holds two built languages, the selected one and the fallback, and answers each key from them,
 * with the key itself as the last resort. TryBuildAndSetAsImplementationAsync builds what it needs
 * before it puts the service in force, so a failed build doesn't replace the current one.
 * ChangeLanguageAsync later swaps only the selected language and signals the change.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Config;

/// <summary>Looks a text up in the selected language, then in the fallback.</summary>
public sealed class DefaultLocalizationService : DataAsset, ILocalizationService, IServiceImplementation
{
    private static readonly string English = LocalizationUtils.GetLanguageCode(SystemLanguage.English)!;

    private ILanguageBuilder? languageBuilder;
    private Language fallbackLanguage = Language.Void;
    private Language selectedLanguage = Language.Void;

    public string CurrentLanguage => selectedLanguage.Code;

    public string FallbackLanguage => fallbackLanguage.Code;

    /// <summary>False, and the service of before stays, when one of the languages cannot be built.</summary>
    public static async Task<bool> TryBuildAndSetAsImplementationAsync(ILanguageBuilder languageBuilder, string fallbackLanguage, string? selectedLanguage)
    {
        var service = Create<DefaultLocalizationService>();
        service.languageBuilder = languageBuilder;
        if ((await languageBuilder.BuildLanguageAsync(fallbackLanguage)).Language is not { } fallback) return false;
        // The fallback also serves as the selected language, so no second build is needed when no
        // other language is asked for.
        service.fallbackLanguage = service.selectedLanguage = fallback;
        if (!string.IsNullOrEmpty(selectedLanguage) && selectedLanguage != fallbackLanguage)
        {
            if ((await languageBuilder.BuildLanguageAsync(selectedLanguage)).Language is not { } selected) return false;
            service.selectedLanguage = selected;
        }
        service.SetSelfAsImplementation();
        return true;
    }

    public bool IsLanguageLocalized(string code) => languageBuilder?.IsLanguageLocalized(code) == true;

    public string GetLocalizedText(string key) => selectedLanguage.Find(key) ?? fallbackLanguage.Find(key) ?? key;

    /// <param name="code">Null or empty: the device's language. One without texts: English.</param>
    public async Task<LanguageChangeResult> ChangeLanguageAsync(string? code)
    {
        // Without a builder both languages are empty, so GetLocalizedText returns the keys
        // themselves.
        if (languageBuilder is null)
        {
            selectedLanguage = Language.Void;
            return new LanguageChangeResult(false, null);
        }
        // The device's code passes through the same check as a given one, so a device in a
        // language without texts ends at English.
        if (string.IsNullOrEmpty(code)) code = GetDeviceLanguage(languageBuilder);
        if (!languageBuilder.IsLanguageLocalized(code)) code = English;

        var result = await languageBuilder.BuildLanguageAsync(code);
        if (result is not { IsSuccessful: true, Language: { } language }) return result;
        // Reached only after a successful build, so a failure keeps the old texts. It must precede
        // the signal, which passes on CurrentLanguage.
        selectedLanguage = language;
        LocalizationService.SignalLanguageUpdated();
        return result;
    }

    public void SetSelfAsImplementation() => LocalizationService.Implementation = this;

    public void OnSetAsImplementation(object? previousImplementation) { }

    public void OnRemovedAsImplementation() { }

    private static string GetDeviceLanguage(ILanguageBuilder builder)
    {
        var device = LocalizationUtils.GetSystemLanguageComponents();
        // For a device text of "pt-BR" this is "pt" if that has texts, otherwise "pt_br", as both
        // parts come in lower case.
        return builder.IsLanguageLocalized(device.LanguageCode) ? device.LanguageCode : $"{device.LanguageCode}_{device.RegionCode}";
    }
}
