/*
 * Gathers rows in memory, already formatted as JSON text, until Save writes one file for each
 * table. Rows keep the order in which they were added, and a table exists from the first time it
 * is named.
 */
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Numbers.Tables;

/// <summary>Collects the rows of tables and writes them, one row a line.</summary>
public sealed class TableWriter
{
    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly Dictionary<string, List<string>> tables = [];

    /// <summary>Columns without a value are left out.</summary>
    public void Add(string table, params ReadOnlySpan<(string Column, object? Value)> columns)
    {
        var cells = new List<string>();
        foreach (var (column, value) in columns)
            if (value is not null) cells.Add($"\"{column}\": {Format(value)}");
        RowsOf(table).Add("{" + string.Join(", ", cells) + "}");
    }

    /// <summary>A table that may have no rows.</summary>
    public void AddEmpty(string table) => RowsOf(table);

    public void Save(string folder)
    {
        foreach (var (name, rows) in tables)
            File.WriteAllText(Path.Combine(folder, $"table_{name}.json"), rows.Count == 0 ? "[]\n" : $"[\n{string.Join(",\n", rows)}\n]\n");
        Console.WriteLine($"{tables.Count} tables, {tables.Values.Sum(rows => rows.Count)} rows");
    }

    private List<string> RowsOf(string table)
    {
        if (!tables.TryGetValue(table, out var rows)) tables[table] = rows = [];
        return rows;
    }

    /// <summary>
    /// A float keeps at least one decimal and at most three, so 1 becomes 1.0; a double goes to the
    /// serializer, which writes 1.
    /// </summary>
    private static string Format(object value) => value switch
    {
        float number => number.ToString("0.0##", CultureInfo.InvariantCulture),
        int[] numbers => $"[{string.Join(", ", numbers)}]",
        _ => JsonSerializer.Serialize(value, Plain),
    };
}
