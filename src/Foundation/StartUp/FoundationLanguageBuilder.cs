/*
 * Loads the text asset of one language, parses its JSON object off the calling thread and turns it
 * into a Language. BuildLanguageAsync catches whatever fails on the way, logs it and answers with
 * an unsuccessful result, so callers check that result instead of catching.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Rules;

namespace Foundation.StartUp;

/// <summary>Reads a language's texts out of the content.</summary>
public sealed class FoundationLanguageBuilder : ILanguageBuilder
{
    public string AssetCatalogFormatString { get; set; } = "{0}_text";

    public IReadOnlyCollection<string>? LocalizedLanguages { get; set; }

    public async Task<LanguageChangeResult> BuildLanguageAsync(string languageCode)
    {
        try
        {
            return new LanguageChangeResult(true, await GetLanguageFromCodeAsync(languageCode));
        }
        catch (Exception e)
        {
            Log.Warning($"Language \"{languageCode}\": {e.Message}");
            return new LanguageChangeResult(false, null);
        }
    }

    /// <summary>
    /// False for every code while LocalizedLanguages is null.
    /// </summary>
    public bool IsLanguageLocalized(string languageCode) => LocalizedLanguages?.Contains(languageCode) == true;

    private async Task<Language> GetLanguageFromCodeAsync(string code)
    {
        // With the default format, the code "en" gives the key "en_text".
        var handle = GameLoop.Current.Assets.Load<string>(string.Format(CultureInfo.InvariantCulture, AssetCatalogFormatString, code));
        await handle.Completion;
        // Taken out before the handle is given back.
        var text = handle.Result;
        GameLoop.Current.Assets.Release(handle);
        if (text is null) throw new InvalidOperationException("there are no texts", handle.Error);
        // Thousands of texts: parsing them would cost a frame.
        var texts = await Task.Run(() => Json.Deserialize(text) as IReadOnlyDictionary<string, object?>)
            ?? throw new InvalidOperationException($"the texts are not a JSON object{Json.FindMistake(text)}");
        // A value that is not a string becomes null, but its key stays.
        return new Language(code, texts.ToDictionary(t => t.Key, t => t.Value as string));
    }
}
