namespace Foundation.Config;

/// <summary>The texts of one language by their keys.</summary>
public sealed class Language(string code, IReadOnlyDictionary<string, string?> texts)
{
    public string Code => code;

    public string? Find(string key) => texts.GetValueOrDefault(key);

    /// <summary>Has no texts.</summary>
    public static Language Void => new("void-language", new Dictionary<string, string?>());
}

public sealed record LanguageChangeResult(bool IsSuccessful, Language? Language);

/// <summary>Knows which languages have texts, and gets them.</summary>
public interface ILanguageBuilder
{
    Task<LanguageChangeResult> BuildLanguageAsync(string languageCode);
    bool IsLanguageLocalized(string languageCode);
}
