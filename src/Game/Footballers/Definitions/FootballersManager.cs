using Engine;
using Foundation.Core;
using Game.Accounts;

namespace Game.Footballers;

/// <summary>Where everybody finds the footballers of the game.</summary>
public sealed class FootballersManager : SceneSingleton<FootballersManager>
{
    private readonly ContentInForce<Footballers> footballers = new(ReadAnew);

    /// <summary>Those that the present tables know, newcomers included.</summary>
    [Serialized] public Footballers AllFootballers { get => footballers.Value; private set => footballers.Value = value; }

    [Serialized] public CountryInfoCollection Countries { get; private set; } = null!;

    private static Footballers? ReadAnew()
    {
        var assets = GameLoop.Current.Assets;
        // With its ending the file is read again: the name without one stands for what the scene has read.
        var current = assets.Load<Footballers>("data/footballers.json");
        assets.Release(current);
        return current.Result;
    }
}
