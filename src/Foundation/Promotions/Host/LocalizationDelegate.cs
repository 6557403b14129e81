/*
 * Supplies the words that offers and their timers show. The base class works without any
 * translations, returning tags unchanged and adding short unit letters; the subclass asks
 * LocalizationService instead.
 */
using System.Globalization;
using Foundation.Config;

namespace Foundation.Promotions;

/// <summary>Texts and units of time.</summary>
public class LocalizationDelegate
{
    public virtual string GetLocalizedString(string tag) => tag;

    /// <summary>
    /// Placeholders are numbered from {0}. One without a matching replacement makes string.Format
    /// throw.
    /// </summary>
    public virtual string ReplaceString(string stringToReplace, params string[] replacements) => string.Format(CultureInfo.CurrentCulture, stringToReplace, replacements);

    public virtual string ReplaceTimeStringDaysComponent(string number) => number + "d";
    public virtual string ReplaceTimeStringHoursComponent(string number) => number + "h";
    public virtual string ReplaceTimeStringMinutesComponent(string number) => number + "m";
    public virtual string ReplaceTimeStringSecondsComponent(string number) => number + "s";
    public virtual string ReplaceTimeStringWeeksComponent(string number) => number + "w";
}

/// <summary>In the player's language.</summary>
public sealed class LocalizationServiceDelegate : LocalizationDelegate
{
    public override string GetLocalizedString(string tag) => LocalizationService.GetLocalizedText(tag);

    /// <summary>
    /// Only weeks and days are translated here; hours, minutes and seconds keep the base class's
    /// letters.
    /// </summary>
    public override string ReplaceTimeStringWeeksComponent(string number) => LocalizationService.Format("weeks_left", number);
    public override string ReplaceTimeStringDaysComponent(string number) => LocalizationService.Format("days_left", number);
}
