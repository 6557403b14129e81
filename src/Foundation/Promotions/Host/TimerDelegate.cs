/*
 * Writes a time span as a short text by listing its units from large to small and keeping the
 * first few. The unit words come from LocalizationDelegate.
 */
using System.Globalization;

namespace Foundation.Promotions;

/// <summary>How much time is left, in the largest units first.</summary>
public class TimerDelegate
{
    /// <param name="numberOfDateComponents">At least one is always there.</param>
    public virtual string GetTimeLeftString(TimeSpan span, uint numberOfDateComponents)
    {
        var words = PromoManager.LocalizationDelegate;
        var components = new List<string>();
        // 9 days and 5 hours give "1w", "2d", "05h" and so on; two components leave "1w 2d".
        if (span.TotalDays >= 7)
        {
            components.Add(words.ReplaceTimeStringWeeksComponent(Plain(span.Days / 7)));
            components.Add(words.ReplaceTimeStringDaysComponent(Plain(span.Days % 7)));
        }
        else if (span.TotalDays >= 2) components.Add(words.ReplaceTimeStringDaysComponent(Plain(span.Days)));
        // Below two days there is no day component, so the hours carry it: 30 hours give "30h",
        // not "06h".
        if (span.TotalHours >= 1) components.Add(words.ReplaceTimeStringHoursComponent(TwoDigits(span.TotalDays >= 2 ? span.Hours : (int)span.TotalHours)));
        if (span.TotalMinutes >= 1) components.Add(words.ReplaceTimeStringMinutesComponent(TwoDigits(span.Minutes)));
        components.Add(words.ReplaceTimeStringSecondsComponent(TwoDigits(span.Seconds)));
        // Zero is raised to one, so the text is never empty.
        return string.Join(' ', components.Take((int)Math.Max(1, numberOfDateComponents)));
    }

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string TwoDigits(int number) => number.ToString("D2", CultureInfo.InvariantCulture);
}
