using Engine;
using Foundation.Core;
using Game.Accounts;

namespace Game.Footballers;

/// <summary>Where everybody finds the footballers of the game.</summary>
public sealed class FootballersManager : SceneSingleton<FootballersManager>
{
    private string? readFrom;

    /// <summary>Those of the content in force: it may have come after this scene, with tables that know newcomers.</summary>
    [Serialized]
    public Footballers AllFootballers
    {
        get
        {
            if (readFrom != Assets.Folder) (readFrom, field) = (Assets.Folder, ReadAnew() ?? field);
            return field;
        }
        private set;
    } = null!;

    [Serialized] public CountryInfoCollection Countries { get; private set; } = null!;

    private static AssetCatalog Assets => GameLoop.Current.Assets;

    protected override void OnCreated() => readFrom = Assets.Folder;

    private static Footballers? ReadAnew()
    {
        // With its ending the file is read again: the name without one stands for what the scene has read.
        var current = Assets.Load<Footballers>("data/footballers.json");
        Assets.Release(current);
        return current.Result;
    }
}
