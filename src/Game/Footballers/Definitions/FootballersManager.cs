using Engine;

namespace Game.Footballers;

/// <summary>Where everybody finds the footballers of the game.</summary>
public sealed class FootballersManager : Component
{
    private static FootballersManager? instance;

    [Serialized] public Footballers AllFootballers { get; private set; } = null!;
    [Serialized] public CountryInfoCollection Countries { get; private set; } = null!;

    /// <summary>The one in the loaded scenes, null without any.</summary>
    public static FootballersManager? Instance => instance.Exists() ? instance : instance = GameLoop.Current.Scenes.FindFirst<FootballersManager>();
}
