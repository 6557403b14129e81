using Engine;
using Foundation.Core;

namespace Game.Footballers;

/// <summary>Where every screen finds the maker of cards.</summary>
public sealed class GameplayDeckManager : SceneSingleton<GameplayDeckManager>
{
    private string? readFrom;

    /// <summary>Its cards are those of the content in force, which may have come after this scene.</summary>
    [Serialized]
    public FootballerCardFactory CardFactory
    {
        get
        {
            if (readFrom != Assets.Folder) (readFrom, field) = (Assets.Folder, ReadAnew() ?? field);
            return field;
        }
        private set;
    } = null!;

    private static AssetCatalog Assets => GameLoop.Current.Assets;

    protected override void OnCreated() => readFrom = Assets.Folder;

    private static FootballerCardFactory? ReadAnew() => Assets.Load<Template>("cards/footballers").Result?.Root.GetComponent<FootballerCardFactory>();
}
