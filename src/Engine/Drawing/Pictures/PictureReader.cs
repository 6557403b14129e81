/*
 * Decodes files without the ending ".svg" as pixels and throws when that yields nothing; for the
 * others, a key with exactly one "#" takes the part named behind it from the library instead of
 * reading the file.
 */
namespace Engine;

/// <summary>Pictures by key: "pictures/buttons/primary" is a file, "pictures/icons#i-coin" a part of one.</summary>
public sealed class PictureReader : IAssetReader
{
    public Type Type => typeof(Picture);
    public IReadOnlyList<string> Endings { get; } = [".svg", ".png", ".jpg", ".webp"];

    public object Read(string key, string file)
    {
        if (!file.EndsWith(".svg", StringComparison.OrdinalIgnoreCase))
            return Picture.Decode(File.ReadAllBytes(file), key) ?? throw new InvalidDataException($"{file} holds no picture.");
        return new Picture(key.Split('#') is [_, var part] ? PartLibrary.Current.Part(part) : PictureFile.Read(key, file));
    }
}
