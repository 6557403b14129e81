using System.Globalization;
using Foundation.Config;

namespace Game.Footballers;

internal static class DeckTexts
{
    /// <summary>A text with the name of the card's footballer.</summary>
    public static string About(string key, BaseFootballerCardView card) =>
        string.Format(CultureInfo.CurrentCulture, LocalizationService.GetLocalizedText(key), card.ViewData.FootballerName);
}
