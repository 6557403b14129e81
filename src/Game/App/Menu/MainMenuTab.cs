/*
 * Ties a tab's button name to its state type, the callback run for it and two delegates that
 * register and initialise the state. The constructor is private, so rows come from Of, as the
 * table in MainMenuTabs does, which then finds them by name or by state type.
 */
using Foundation.Promotions;
using Foundation.Core;

namespace Game.App;

/// <summary>One row of <see cref="MainMenuTabs"/>.</summary>
public sealed class MainMenuTab
{
    private MainMenuTab(string name, Type state, Action<MainMenuUITransitionData> callback, Action<ZoState, int, DisplayType?> initialize, Action<ZoStatesManagerSetup> register) =>
        (Name, State, Callback, Initialize, Register) = (name, state, callback, initialize, register);

    public string Name { get; }

    public Type State { get; }

    public Action<MainMenuUITransitionData> Callback { get; }

    /// <summary>Hands a new state its slide, and the section that it shall open with.</summary>
    internal Action<ZoState, int, DisplayType?> Initialize { get; }

    internal Action<ZoStatesManagerSetup> Register { get; }

    /// <summary>
    /// Keeps the row type untyped while the caller writes initialize against T. The cast throws if
    /// Initialize is handed a state other than T, so look the row up by the state's own type.
    /// </summary>
    public static MainMenuTab Of<T>(string name, Action<MainMenuUITransitionData> callback, Action<T, int, DisplayType?> initialize) where T : ZoState => new(
        name, typeof(T), callback, (state, animation, section) => initialize((T)state, animation, section),
        setup => setup.RegisterState<T>(typeof(T) == typeof(MainMenuInitialSubState), ZoStatesCachingMode.DiscardInstanceAfterExit));
}
