using Engine;

namespace Game.Footballers;

/// <summary>Something that a scene has read. When other content has come into force since, it is read again.</summary>
/// <param name="readAnew">Null when that content has none: the former one stays.</param>
internal sealed class ContentInForce<T>(Func<T?> readAnew) where T : class
{
    private string? readFrom;

    public T Value
    {
        get
        {
            if (readFrom != Folder) (readFrom, field) = (Folder, readAnew() ?? field);
            return field;
        }
        set => (readFrom, field) = (Folder, value);
    } = null!;

    private static string Folder => GameLoop.Current.Assets.Folder;
}
