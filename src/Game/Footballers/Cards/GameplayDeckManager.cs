using Engine;

namespace Game.Footballers;

/// <summary>Where every screen finds the maker of cards.</summary>
public sealed class GameplayDeckManager : Component
{
    private static GameplayDeckManager? instance;

    [Serialized] public FootballerCardFactory CardFactory { get; private set; } = null!;

    /// <summary>The one in the loaded scenes, null without any.</summary>
    public static GameplayDeckManager? Instance => instance.Exists() ? instance : instance = GameLoop.Current.Scenes.FindFirst<GameplayDeckManager>();
}
