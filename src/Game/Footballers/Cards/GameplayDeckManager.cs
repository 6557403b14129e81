/*
 * Gives screens the shared card factory, kept in a ContentInForce that is given ReadAnew as its
 * way to load one.
 */
using Engine;
using Foundation.Core;

namespace Game.Footballers;

/// <summary>Where every screen finds the maker of cards.</summary>
public sealed class GameplayDeckManager : SceneSingleton<GameplayDeckManager>
{
    private readonly ContentInForce<FootballerCardFactory> cardFactory = new(ReadAnew);

    [Serialized] public FootballerCardFactory CardFactory { get => cardFactory.Value; private set => cardFactory.Value = value; }

    /// <summary>
    /// Null when the template is missing or its root carries no factory.
    /// </summary>
    private static FootballerCardFactory? ReadAnew() => GameLoop.Current.Assets.Load<Template>("cards/footballers").Result?.Root.GetComponent<FootballerCardFactory>();
}
