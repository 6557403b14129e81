using Engine;
using Foundation.Config;
using Foundation.Core;
using Rules.Configuration;

namespace Foundation.StartUp;

public interface IFoundationLocalization
{
    /// <param name="language">Null or empty: the player's own choice, else the device's language.</param>
    Task<bool> InitializeAsync(string? language);

    /// <summary>The supported language nearest to the given one.</summary>
    string? GetLocalizedLanguage(string? language, ILanguageBuilder? builder);
}

/// <summary>Chooses the language and builds the texts, at the start and whenever new content has arrived.</summary>
public sealed class FoundationLocalization<TLanguageEntity, TLanguagesTable> : IFoundationLocalization
    where TLanguagesTable : class, ITable, IReadOnlyDictionary<string, TLanguageEntity>
{
    private const string Fallback = "en";

    private int contentVersion;

    public FoundationLocalization() => GlobalEventDispatcher.AddSubscriber<ContentDownloadEvent>(e => OnContentDownload(e).Forget(), this);

    public async Task<bool> InitializeAsync(string? language)
    {
        var builder = new FoundationLanguageBuilder { LocalizedLanguages = [.. Table.Keys] };
        if (string.IsNullOrEmpty(language))
        {
            var stored = FoundationLocalizationPersistence.GetLanguage();
            // A stored language can have lost its texts since: what is nearest to it serves then.
            language = GetLocalizedLanguage(string.IsNullOrEmpty(stored) ? LocalizationUtils.GetSystemLanguageComponents().LanguageCode : stored, builder);
        }
        if (!await DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(builder, Fallback, language!)
            && !await DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(builder, Fallback, Fallback)) return false;
        // For the labels that are already there.
        LocalizationService.SignalLanguageUpdated();
        return true;
    }

    public string? GetLocalizedLanguage(string? language, ILanguageBuilder? builder)
    {
        if (string.IsNullOrEmpty(language)) return null;
        var regional = AddRegionCode(language);
        if (builder is null) return Table.ContainsKey(language) ? language : regional;
        if (builder.IsLanguageLocalized(language)) return language;
        return builder.IsLanguageLocalized(regional) ? regional : Fallback;
    }

    public static string AddRegionCode(string language) => $"{language}_{LocalizationUtils.GetSystemLanguageComponents().RegionCode}";

    private static TLanguagesTable Table => ConfigurationService.Get<TLanguagesTable>();

    private async Task OnContentDownload(ContentDownloadEvent download)
    {
        // A version that could not be had at first brings its texts when it comes.
        if (!download.Success && download.Version == contentVersion) return;
        contentVersion = download.Version;
        await InitializeAsync(null);
    }
}

/// <summary>The language that the player chose.</summary>
public static class FoundationLocalizationPersistence
{
    private const string Key = "Language";

    public static string? GetLanguage() => PersistenceService.Get<string?>(Key, null, PersistenceScope.User, null, null);

    public static void SetLanguage(string language) => PersistenceService.Set(Key, language, null, PersistenceScope.User, null);
}
