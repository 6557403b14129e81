using Engine;
using Foundation.Core;

namespace Game.Footballers;

/// <summary>Where every screen finds the maker of cards.</summary>
public sealed class GameplayDeckManager : SceneSingleton<GameplayDeckManager>
{
    [Serialized] public FootballerCardFactory CardFactory { get; private set; } = null!;
}
