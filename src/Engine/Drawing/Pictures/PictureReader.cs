namespace Engine;

/// <summary>Pictures by key: "pictures/buttons/primary" is a file, "pictures/icons#i-coin" a part of one.</summary>
public sealed class PictureReader : IAssetReader
{
    public Type Type => typeof(Picture);
    public IReadOnlyList<string> Endings { get; } = [".svg"];
    public bool AtOnce => true;

    public object Read(string key, string file) => new Picture(
        key.Split('#') is [_, var part] ? PartLibrary.Current.Part(part) : PictureFile.Read(key, file));
}
