using Engine;
using Foundation.Core;
using Game.Accounts;

namespace Game.Footballers;

/// <summary>Where everybody finds the footballers of the game.</summary>
public sealed class FootballersManager : SceneSingleton<FootballersManager>
{
    [Serialized] public Footballers AllFootballers { get; private set; } = null!;
    [Serialized] public CountryInfoCollection Countries { get; private set; } = null!;
}
