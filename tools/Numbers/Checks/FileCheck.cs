/*
 * Compares the raw JSON of the table files with the declared columns, before anything turns rows
 * into entities. Run hands each existing file to Check, which looks for unknown columns, unfitting
 * values and missing columns, and Fits judges a single value. Problems are collected instead of
 * thrown, so one bad row doesn't hide the next. ContentChecks runs this first and goes no further
 * if anything is found.
 */
using System.Reflection;
using Rules;
using Rules.Configuration;

namespace Numbers.Checks;

/// <summary>Table files hold exactly the columns of their tables, in the right kinds.</summary>
public static class FileCheck
{
    public static void Run(string folder, Problems problems)
    {
        foreach (var info in TableRuntimeInfo.AllTablesRuntimeInfo)
        {
            var file = Path.Combine(folder, info.FileName);
            if (!File.Exists(file)) problems.Add(info.TableType, null, null, "the file is missing");
            else Check(info, File.ReadAllText(file), problems);
        }
    }

    private static void Check(TableRuntimeInfo info, string text, Problems problems)
    {
        if (Json.Deserialize(text) is not List<object?> rows)
        {
            problems.Add(info.TableType, null, null, "the file is no JSON array");
            return;
        }
        var columns = ConfigurationUtils.GetColumns(info.Schema.EntityType).ToDictionary(column => column.Name);
        foreach (var (index, row) in rows.Index())
        {
            // Rows have keys only once they are read: until then the place in the file names them.
            var number = $"number {index + 1}";
            if (row is not Dictionary<string, object?> values)
            {
                problems.Add(info.TableType, number, null, "it is no object");
                continue;
            }
            foreach (var (name, value) in values)
            {
                if (!columns.TryGetValue(name, out var column)) problems.Add(info.TableType, number, name, "the table has no such column");
                else if (!Fits(value, column.FieldType)) problems.Add(info.TableType, number, name, $"{Json.Serialize(value)} does not fit {column.FieldType.Name}");
            }
            foreach (var column in columns.Values.Where(column => !values.ContainsKey(column.Name) && !column.IsDefined(typeof(OptionalValueAttribute))))
                problems.Add(info.TableType, number, column.Name, "it is missing");
        }
    }

    /// <summary>
    /// Null fits no type, so an optional value has to be left out of the row, not written as null.
    /// </summary>
    private static bool Fits(object? value, Type type)
    {
        // A float column may hold whole numbers: 3 arrives as an int, 3.5 as a double.
        if (type == typeof(float)) return value is int or double;
        // An empty list fits; otherwise every element must, so [1, "a"] fails for int[].
        if (type.IsArray) return value is List<object?> list && list.All(element => Fits(element, type.GetElementType()!));
        // Kinds must match exactly: 5 fits int and int?, 5.5 fits neither.
        return value?.GetType() == (Nullable.GetUnderlyingType(type) ?? type);
    }
}
