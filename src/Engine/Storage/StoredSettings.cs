/*
 * Keeps text values in a sorted dictionary that mirrors one JSON file. The first access loads the
 * file, later reads are answered from memory, and a change rewrites the whole file before the call
 * returns. Numbers pass as culture-independent text through the same methods. One lock covers
 * loading, changing and saving.
 */
using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>Small values of this installation, in one file of the data folder. Written at once.</summary>
public static class StoredSettings
{
    private static readonly Lock Gate = new();
    private static SortedDictionary<string, string>? values;
    private static string? loadedFrom;

    private static string File => Path.Combine(App.DataFolder, "settings.json");

    /// <summary>
    /// Text that is no whole number, or one beyond the range of int, counts as absent: "12.5" and
    /// "3000000000" both give the fallback.
    /// </summary>
    public static int GetInt(string key, int absent) =>
        int.TryParse(GetText(key, null), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : absent;

    public static void SetInt(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public static string? GetText(string key, string? absent)
    {
        lock (Gate) return Values.GetValueOrDefault(key) ?? absent;
    }

    public static void SetText(string key, string value)
    {
        lock (Gate)
        {
            // An equal value causes no write to the disk.
            if (Values.GetValueOrDefault(key) == value) return;
            Values[key] = value;
            Save();
        }
    }

    public static void Delete(string key)
    {
        lock (Gate)
            if (Values.Remove(key)) Save();
    }

    /// <summary>
    /// Read it only while holding Gate. When the data folder changes, the path no longer matches
    /// loadedFrom, and the next access replaces the old values with those of the new place.
    /// </summary>
    private static SortedDictionary<string, string> Values
    {
        get
        {
            if (values is not null && loadedFrom == File) return values;
            loadedFrom = File;
            return values = Load(File);
        }
    }

    /// <summary>Nothing that stands here is worth ending the game: what cannot be written holds for this run.</summary>
    private static void Save()
    {
        try
        {
            // Both callers have gone through Values first, so the dictionary is loaded and belongs
            // to this path.
            SafeFile.WriteAllBytes(File, JsonSerializer.SerializeToUtf8Bytes(values));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{File} could not be written: {e.Message}");
        }
    }

    private static SortedDictionary<string, string> Load(string file)
    {
        if (!System.IO.File.Exists(file)) return [];
        try
        {
            return JsonSerializer.Deserialize<SortedDictionary<string, string>>(System.IO.File.ReadAllBytes(file)) ?? [];
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file} cannot be read ({e.Message}) and is put aside as {file}.damaged.");
            // Moved now, because the next Save writes to this same path and would replace the
            // damaged content.
            PutAside(file);
            return [];
        }
    }

    private static void PutAside(string file)
    {
        try
        {
            System.IO.File.Move(file, file + ".damaged", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file} stays where it is: {e.Message}");
        }
    }
}
