using Engine;

namespace Game.Footballers;

/// <summary>All footballers of the game, in the order in which screens list them.</summary>
public sealed class Footballers : DataAsset
{
    [Serialized] public List<Footballer> Values { get; set; } = [];

    public Footballer? GetFootballerById(int id) => Values.Find(f => f.Id == id);

    public Footballer? GetFootballerByProductName(string productName) => Values.Find(f => f.ProductName == productName);

    public T? GetFootballerByType<T>() where T : Footballer =>
        Values.Find(f => f is T) is { } first ? GetFootballerById(first.Id) as T : null;
}
