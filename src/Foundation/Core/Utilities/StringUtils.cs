/*
 * Builds display texts and moves identifiers between naming styles, without keeping any state. The
 * case converters build on each other: camel and namespace case pass their parts through
 * ConvertToSentenceCase, and the dotted snake form uses ConvertToSnakeCase.
 * ConvertToCurrencyString picks the unit of an amount and leaves the cutting to Shorten. Letter
 * case and amounts follow the current culture, durations the invariant one.
 */
using System.Globalization;
using System.Text;

namespace Foundation.Core;

/// <summary>Turns identifiers, durations and amounts into texts.</summary>
public static class StringUtils
{
    /// <summary>"HPBar" gives "HP Bar".</summary>
    public static string ConvertToHumanReadableText(string identifier)
    {
        var text = new StringBuilder();
        for (var i = 0; i < identifier.Length; i++)
        {
            text.Append(identifier[i]);
            if (i == identifier.Length - 1) break;
            var (here, next) = (identifier[i], identifier[i + 1]);
            var wordEnds = char.IsLower(here) && char.IsUpper(next);
            // Splits a run of capitals before its last one when a lowercase letter follows: in
            // "HPBar" at i = 1 the letters P, B, a put the space after "HP".
            var shortFormEnds = i < identifier.Length - 2 && char.IsUpper(here) && char.IsUpper(next) && char.IsLower(identifier[i + 2]);
            if (wordEnds || shortFormEnds) text.Append(' ');
        }
        return text.ToString();
    }

    /// <summary>"Hello_big_world" gives "helloBigWorld".</summary>
    public static string ConvertToCamelCase(string text, char separator)
    {
        var parts = text.Split(separator);
        return char.ToLower(parts[0][0], CultureInfo.CurrentCulture) + parts[0][1..] + string.Concat(parts.Skip(1).Select(ConvertToSentenceCase));
    }

    /// <summary>
    /// Needs at least one character, because the first is read by index. The rest stays as it is.
    /// </summary>
    public static string ConvertToSentenceCase(string text) => char.ToUpper(text[0], CultureInfo.CurrentCulture) + text[1..];

    /// <summary>"PlayerName" gives "player_name".</summary>
    public static string? ConvertToSnakeCase(string? text)
    {
        if (text is null) return null;
        // A null separator splits on white space, so a run of it becomes one underscore and outer
        // spaces drop out.
        var joined = string.Join('_', text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        var snake = new StringBuilder();
        for (var i = 0; i < joined.Length; i++)
        {
            // Each capital after the first character starts a word, also within a run: "HPBar"
            // gives "h_p_bar".
            if (i > 0 && char.IsUpper(joined[i])) snake.Append('_');
            snake.Append(char.ToLower(joined[i], CultureInfo.CurrentCulture));
        }
        return snake.ToString();
    }

    public static string? ConvertNamespaceToSnakeCase(string? text) =>
        text is null ? null : string.Join('.', text.Split('.').Select(ConvertToSnakeCase));

    /// <summary>"game.player_data" gives "Game.PlayerData".</summary>
    public static string? ToNamespaceCase(string? text) => string.IsNullOrEmpty(text)
        ? text
        : string.Concat(string.Join('.', text.Split('.').Select(ConvertToSentenceCase)).Split('_').Select(ConvertToSentenceCase));

    /// <summary>"1d 01h", "1h 01m", "1m 01s", "05s".</summary>
    public static string SecondsToTimeString(int seconds)
    {
        var span = TimeSpan.FromSeconds(seconds);
        // The first arm that fits wins, so the units must go from large to small: 3661 seconds
        // stop at hours and lose the last second. Zero and negative spans reach null.
        var format = span switch
        {
            { TotalDays: >= 1 } => @"d\d\ hh\h",
            { TotalHours: >= 1 } => @"h\h\ mm\m",
            { TotalMinutes: >= 1 } => @"m\m\ ss\s",
            { TotalSeconds: >= 1 } => @"ss\s",
            _ => null,
        };
        return format is null ? "0s" : span.ToString(format, CultureInfo.InvariantCulture);
    }

    /// <summary>Never rounds up: 1,234,567 gives "1.234M" with four digits.</summary>
    public static string ConvertToCurrencyString(double number, int maxDigits)
    {
        if (number >= 1e9) return Shorten(number / 1e9, 1, maxDigits, "B");
        if (number >= 1e6) return Shorten(number / 1e6, 1, maxDigits, "M");
        // The limit for "K" moves with maxDigits: with 5 it is 10^2 thousands, so 99,999 stays in
        // full and 100,000 gives "100K".
        return number / 1e3 >= Math.Pow(10, maxDigits - 3) ? Shorten(number / 1e3, 0, maxDigits, "K") : DefaultForm(number);
    }

    /// <summary>
    /// The decimals passed in hold only for whole values: 2,000,000 gives "2.0M".
    /// </summary>
    private static string Shorten(double value, int decimals, int maxDigits, string suffix)
    {
        var integral = DefaultForm(Math.Truncate(value)).Length;
        // With four digits, 1.234567 has 8 characters; less 1 integral digit and the separator
        // that leaves 6 decimals, which the next line caps at 4 - 1 = 3.
        if (value != Math.Truncate(value)) decimals = DefaultForm(value).Length - integral - 1;
        decimals = Math.Max(0, Math.Min(decimals, maxDigits - integral));
        // In decimal: binary fractions lie a little below many amounts and would lose a hundredth.
        var factor = (decimal)Math.Pow(10, decimals);
        var cut = decimal.Floor((decimal)value * factor) / factor;
        return cut.ToString("F" + decimals.ToString(CultureInfo.InvariantCulture), CultureInfo.CurrentCulture) + suffix;
    }

    /// <summary>
    /// Fifteen digits keep binary noise out of the text, whose length decides the number of
    /// decimals.
    /// </summary>
    private static string DefaultForm(double value) => value.ToString("G15", CultureInfo.CurrentCulture);
}
