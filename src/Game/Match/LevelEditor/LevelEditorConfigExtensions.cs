using System.Globalization;
using Rules.Matches;

namespace Game.Match.LevelEditor;

/// <summary>Rows and cells of a sheet. There are no quotes: a comma always ends a cell. Mistakes are told as designers count, from 1.</summary>
public static class LevelEditorConfigExtensions
{
    public const char LineSeparator = '\n', CellSeparator = ',';

    public static string[] GetRows(this string sheet) => [.. sheet.Split(LineSeparator).Select(row => row.Replace("\r", ""))];

    public static string GetRow(this string sheet, int index) =>
        sheet.GetRows() is var rows && index < rows.Length ? rows[index] : throw new FormatException($"Row {index + 1} is missing.");

    public static string GetCell(this string row, int column) =>
        row.Split(CellSeparator) is var cells && column < cells.Length ? cells[column] : throw new FormatException($"Column {column + 1} is missing in the row \"{row}\".");

    public static int GetCellIntValue(this string row, int column) =>
        int.TryParse(row.GetCell(column), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : throw NoNumber(row, column);

    public static float GetCellFloatValue(this string row, int column) =>
        float.TryParse(row.GetCell(column), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw NoNumber(row, column);

    /// <summary>A position. A misspelt one would make every round fail.</summary>
    public static string GetCellTypeValue(this string row, int column)
    {
        var type = row.GetCell(column);
        _ = Lines.OfType(type);
        return type;
    }

    private static FormatException NoNumber(string row, int column) => new($"\"{row.GetCell(column)}\" is no number, in the row \"{row}\".");
}
