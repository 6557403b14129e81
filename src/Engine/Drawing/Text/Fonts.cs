using System.Reflection;
using SkiaSharp;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

namespace Engine;

/// <summary>The faces of Inter, out of the package that carries them, and a face of the system for letters that Inter lacks.</summary>
public sealed class Fonts : ITypefaceProvider
{
    private static readonly Lazy<Fonts> All = new(() => new Fonts());

    private readonly List<Face> faces = [];
    private readonly Dictionary<int, Face?> substitutes = [];

    private Fonts()
    {
        using var stream = Assembly.LoadFrom(Path.Combine(AppContext.BaseDirectory, "Avalonia.Fonts.Inter.dll")).GetManifestResourceStream("!AvaloniaResources")
            ?? throw new InvalidOperationException("The package with the typeface holds no fonts.");
        using var reader = new BinaryReader(stream);
        // An index (its length, a version, the number of entries, then path, place and size of each), then the files.
        var indexLength = reader.ReadInt32();
        reader.ReadInt32();
        var entries = new (string Path, int Offset, int Size)[reader.ReadInt32()];
        for (var i = 0; i < entries.Length; i++) entries[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());
        foreach (var entry in entries.Where(e => e.Path.EndsWith(".ttf", StringComparison.Ordinal)))
        {
            stream.Position = 4 + indexLength + entry.Offset;
            faces.Add(new Face(SKTypeface.FromData(SKData.CreateCopy(reader.ReadBytes(entry.Size)))));
        }
    }

    /// <summary>The face nearest to the weight: 400 plain, 500 body, 700 bold.</summary>
    internal static Face Get(int weight)
    {
        var faces = All.Value.faces;
        var best = faces[0];
        foreach (var face in faces)
            if (Math.Abs(face.Typeface.FontWeight - weight) < Math.Abs(best.Typeface.FontWeight - weight)) best = face;
        return best;
    }

    /// <summary>Null when no installed face has the letter either.</summary>
    internal static Face? Substitute(int character)
    {
        var known = All.Value.substitutes;
        if (known.TryGetValue(character, out var face)) return face;
        var typeface = SKFontManager.Default.MatchCharacter(character);
        face = typeface is null ? null : known.Values.FirstOrDefault(f => f?.Typeface.FamilyName == typeface.FamilyName) ?? new Face(typeface);
        return known[character] = face;
    }

    /// <summary>A drawing whose texts use these faces.</summary>
    internal static SKSvg NewSvg()
    {
        var svg = new SKSvg();
        svg.Settings.TypefaceProviders = [All.Value];
        return svg;
    }

    SKTypeface? ITypefaceProvider.FromFamilyName(string family, SKFontStyleWeight weight, SKFontStyleWidth width, SKFontStyleSlant slant) => Get((int)weight).Typeface;
}
