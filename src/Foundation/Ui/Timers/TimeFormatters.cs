using System.Globalization;
using Foundation.Core;

namespace Foundation.Ui;

public interface IStringTimeFormatter
{
    /// <param name="value">Whole seconds.</param>
    string Format(int value);
}

/// <summary>The two largest units: "3d 04h", "2m 09s".</summary>
public sealed class DefaultTimeFormatter : IStringTimeFormatter
{
    public string Format(int value) => StringUtils.SecondsToTimeString(value);
}

/// <summary>The same inside a sentence, such as "in {0}".</summary>
public sealed class StringTimeSpecialFormatter(string formatType) : IStringTimeFormatter
{
    public string Format(int value) => string.Format(CultureInfo.CurrentCulture, formatType, StringUtils.SecondsToTimeString(value));
}
