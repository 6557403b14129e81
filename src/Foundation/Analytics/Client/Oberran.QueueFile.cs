/*
 * Carries the unsent queue from one run to the next as a JSON array in the data folder. Stop calls
 * Serialize, which empties the queue into the file, and Start calls Deserialize, which adds the
 * stored events to the queue. Keys are left out of the file, so restored events get those of the
 * current setup, which must therefore be in place first. A damaged record costs only itself, while
 * a file that cannot be read or parsed is logged and restores nothing.
 */
using System.Globalization;
using Engine;
using Rules;

namespace Foundation.Analytics;

/// <summary>Unsent events survive the program in a file.</summary>
public sealed partial class Oberran
{
    private static string SavePath => Path.Combine(Engine.App.DataFolder, "Oberran.data");

    private void Serialize()
    {
        Logger.Info($"Serializing events to {SavePath}");
        Event[] saved;
        lock (events)
        {
            // Copied and cleared under one lock, so an event added meanwhile is either in the copy
            // or still in the queue.
            saved = [.. events];
            events.Clear();
        }
        try
        {
            // An empty queue is written too, as [], so that the events of an earlier run do not
            // come back from the old file.
            SafeFile.WriteAllText(SavePath, "[" + string.Join(",", saved.Select(SerializeEvent)) + "]");
            Logger.Info($"{saved.Length} events serialized");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Logger.Error("Wasn't able to serialize the events: " + e.Message);
            // The write failed, so memory is again the only place that holds these events.
            lock (events) events.AddRange(saved);
        }
    }

    private void Deserialize()
    {
        Logger.Info($"Deserializing events from {SavePath}");
        if (File.Exists(SavePath))
        {
            try
            {
                var records = Json.Deserialize(File.ReadAllText(SavePath)) as IEnumerable<object?> ?? [];
                // Built completely before the queue is touched. Entries that are not objects, and
                // the nulls of refused records, drop out through OfType.
                Event[] restored = [.. records.OfType<IReadOnlyDictionary<string, object?>>().Select(CreateEventFromDictionary).OfType<Event>()];
                lock (events) events.AddRange(restored);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
            {
                Logger.Error($"Failed to deserialize {SavePath}: {e.Message}");
            }
        }
        else if (!firstRunOnCurrentDevice)
        {
            // On a device's first run a missing file is normal and gives no warning.
            Logger.Warning($"Failed to deserialize: File not found at {SavePath}");
        }
        lock (events) Logger.Info($"{events.Count} events deserialized");
    }

    private static string SerializeEvent(Event e) => Json.Serialize(new OrderedDictionary<string, object?>
    {
        ["globalParametersJson"] = e.GlobalParametersJson, ["type"] = e.Type, ["json"] = e.Json, ["timeCreated"] = e.TimeCreated,
    });

    private Event? CreateEventFromDictionary(IReadOnlyDictionary<string, object?> record)
    {
        if (record.GetValueOrDefault("globalParametersJson") is string globals && IsObject(globals)
            && record.GetValueOrDefault("type") is string type && record.GetValueOrDefault("json") is string json && IsObject(json)
            && ToTicks(record.GetValueOrDefault("timeCreated")) is { } timeCreated)
        {
            // The brace's position is not stored but found again; IsObject has made sure that
            // there is one.
            return new Event(globals, type, json, environmentProperties?.ApiKey, environmentProperties?.HmacKey,
                json.IndexOf('{', StringComparison.Ordinal), timeCreated);
        }
        Logger.Error("Failed to parse event, event dictionary may be corrupted: a member is missing or of another kind");
        return null;
    }

    /// <summary>
    /// The parser may hand over a number as a double. Present-day ticks, about 6.4e17, are beyond
    /// its exact integers, but the error stays far below a millisecond. Other kinds give null, and
    /// the record is refused.
    /// </summary>
    private static long? ToTicks(object? number) => number switch
    {
        int or long => Convert.ToInt64(number, CultureInfo.InvariantCulture),
        double real => (long)real,
        _ => null,
    };
}
