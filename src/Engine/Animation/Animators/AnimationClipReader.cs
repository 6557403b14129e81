/*
 * Reads an animation clip from a JSON file. Read parses it and, for a mirrored clip, goes on with
 * the content of the clip it names. Build then folds the fields one by one into a ClipData and
 * makes the tracks from it. Faults in the content end as a FormatException that begins with the
 * file's path.
 */
using System.Globalization;

namespace Engine;

public sealed class AnimationClipReader : IAssetReader
{
    public Type Type => typeof(AnimationClip);
    public IReadOnlyList<string> Endings { get; } = [".json"];

    public object Read(string key, string file)
    {
        try
        {
            var root = ContentNode.FromJson(File.ReadAllBytes(file));
            var mirrored = root.Find("mirror")?.Text;
            // The named clip lies in the same folder and replaces this file's content entirely. It
            // can't be a mirror itself, because Take refuses the field "mirror".
            if (mirrored is not null) root = ContentNode.FromJson(File.ReadAllBytes(Path.Combine(Path.GetDirectoryName(file)!, mirrored + ".json")));
            return Build(root, mirrored is not null, Path.GetFileNameWithoutExtension(file));
        }
        catch (Exception e) when (e is FormatException or System.Text.Json.JsonException)
        {
            throw new FormatException($"{file}: {e.Message}", e);
        }
    }

    private static AnimationClip Build(ContentNode root, bool mirrored, string name)
    {
        var data = new ClipData { IsMirrored = mirrored };
        foreach (var node in root.Children) data = Take(data, node);
        // A missing length is still 0 here. Playing the clip divides by it.
        if (data.Length <= 0) throw new FormatException("a clip needs a \"length\" in seconds.");
        // Made only after all fields are read, because tracks need the length and the loop, which
        // may stand after them in the file.
        var tracks = (root.Find("tracks")?.Children ?? []).ToDictionary(node => node.Name, node => new AnimationTrack(node, data.Loop, data.Length));
        return new AnimationClip(data, tracks) { Name = name };
    }

    /// <summary>
    /// An unknown name is an error, so a misspelt field doesn't go unnoticed. "tracks" passes
    /// unchanged, as Build reads it.
    /// </summary>
    private static ClipData Take(ClipData data, ContentNode node) => node.Name switch
    {
        "length" => data with { Length = Number(node) },
        "speed" => data with { Speed = Number(node) },
        "loop" => data with { Loop = node.Text == "true" },
        "half" => data with { Half = node.Text == "true" },
        "held" => data with { Held = node.Text == "true" },
        "handIn" => data with { HandIn = node.Text! },
        "events" => data with { Events = [.. node.Children.Select(ReadEvent)] },
        "tracks" => data,
        _ => throw new FormatException($"line {node.Line}: a clip has no \"{node.Name}\"."),
    };

    /// <summary>
    /// Takes exactly two parts, such as [0.4, "kick"].
    /// </summary>
    private static (float, string) ReadEvent(ContentNode node) =>
        node.Children is [var time, { Text: { } name }] ? (Number(time), name) : throw new FormatException($"line {node.Line}: an event is a time and a name.");

    private static float Number(ContentNode node) =>
        float.TryParse(node.Text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"line {node.Line}: \"{node.Name}\" is no number.");
}
