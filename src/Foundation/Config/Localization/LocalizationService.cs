using System.Globalization;
using Engine;
using Foundation.Core;

namespace Foundation.Config;

public interface ILocalizationService
{
    string CurrentLanguage { get; }
    bool IsLanguageLocalized(string code);
    string GetLocalizedText(string key);
    Task<LanguageChangeResult> ChangeLanguageAsync(string? code);
}

/// <summary>Gives the player's language to whoever shows a text.</summary>
public static class LocalizationService
{
    private const string DecimalPoint = "decimal_point";

    /// <summary>Tells the new language's code.</summary>
    public static event Action<string>? LanguageUpdated;

    public static ILocalizationService Implementation
    {
        get => ServiceProvider<ILocalizationService, DefaultLocalizationService>.Implementation;
        set => ServiceProvider<ILocalizationService, DefaultLocalizationService>.Implementation = value;
    }

    /// <summary>The key itself when no language has the text.</summary>
    public static string GetLocalizedText(string key) => Implementation.GetLocalizedText(key);

    /// <summary>A text with values in its gaps, {0} and so on.</summary>
    public static string Format(string key, params object?[] values) => string.Format(CultureInfo.CurrentCulture, GetLocalizedText(key), values);

    /// <summary>"1.2M", with the decimal point of the player's language.</summary>
    public static string ShortenAmount(double amount, int maxDigits) => SetDecimalPoint(StringUtils.ConvertToCurrencyString(amount, maxDigits));

    /// <summary>Writes a number's text as the player's language does.</summary>
    public static string SetDecimalPoint(string number)
    {
        var point = GetLocalizedText(DecimalPoint);
        // Older content doesn't name it.
        return point == DecimalPoint ? number : number.Replace(".", point, StringComparison.Ordinal);
    }

    public static void SignalLanguageUpdated() => LanguageUpdated.RaiseGuarded(Implementation, Implementation.CurrentLanguage);
}
