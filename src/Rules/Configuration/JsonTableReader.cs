/*
 * Builds one table from the text of its file. Each JSON object becomes a row whose fields are set
 * by reflection, and the table then files that row under its key. References to other tables are
 * left alone here: TableFolder calls PostProcessData once all tables are loaded.
 */
using System.Reflection;

namespace Rules.Configuration;

/// <summary>Turns the text of a table file, a JSON array of row objects, into a table.</summary>
public static class JsonTableReader
{
    private sealed record Column(string Name, FieldInfo Field, ValueConvertor Convertor);

    /// <exception cref="TableLoadingException">The text is no such array, or a value does not fit its column.</exception>
    public static ITable Read(TableRuntimeInfo info, string? text)
    {
        if (string.IsNullOrEmpty(text)) throw new TableLoadingException(info.Schema.TableName, $"File \"{info.FileName}\" failed to load!");
        if (Json.Deserialize(text) is not List<object?> rows)
            throw new TableLoadingException(info.Schema.TableName, $"Failed to deserialize json data! \n json: {text}\n{info.FileName}{Json.FindMistake(text)}");

        var table = (ITable)Activator.CreateInstance(info.TableType)!;
        // Built once for the table, so that attributes are not looked up again for each row.
        var columns = ConfigurationUtils.GetColumns(info.Schema.EntityType)
            .Select(field => new Column(field.Name, field, ValueConvertor.CreateConvertor(field)))
            .ToArray();
        for (var i = 0; i < rows.Count; i++)
        {
            if (rows[i] is not Dictionary<string, object?> values)
                throw new TableLoadingException(info.Schema.TableName, $"Row {i + 1} of \"{info.FileName}\" is not an object.");
            // ReadRow has to finish first, because AddEntity takes the key from the row's fields.
            // A duplicate key throws ArgumentException.
            table.AddEntity(ReadRow(info, table.CreateEntity(), columns, values));
        }
        return table;
    }

    private static object ReadRow(TableRuntimeInfo info, object row, Column[] columns, Dictionary<string, object?> values)
    {
        foreach (var column in columns)
        {
            // A column that the object lacks keeps the value a new row has; a JSON name without a
            // column is ignored.
            if (!values.TryGetValue(column.Name, out var value)) continue;
            try
            {
                column.Field.SetValue(row, column.Convertor.ConvertValue(value));
            }
            catch (Exception error)
            {
                throw new TableLoadingException(info.Schema.TableName, $"Failed to convert field \"{column.Name}\" value! {error}");
            }
        }
        return row;
    }
}
