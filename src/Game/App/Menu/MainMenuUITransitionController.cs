using Game.Tabs;

namespace Game.App;

/// <summary>The way from tab to tab, and the side from which their windows slide in.</summary>
public static class MainMenuUITransitionController
{
    private static MainMenuUITransitionData? callbacks;

    public static void RegisterSubStateCallbacks(MainMenuUITransitionData data) => callbacks = data;

    public static Action GetActionFromSubState(Type tab) => () => MainMenuTabs.ByState(tab).Callback(callbacks!);

    /// <summary>0 for the same tab.</summary>
    public static int GetAppropriateUIEnterAnimationHash(Type current, Type next) => Math.Sign(MainMenuTabs.IndexOf(current) - MainMenuTabs.IndexOf(next)) switch
    {
        -1 => SlidingWindow.EnterRight,
        1 => SlidingWindow.EnterLeft,
        _ => 0,
    };

    /// <summary>The neighbour on that side, null beyond the ends.</summary>
    public static Type? GetSubStateFromDirection(int direction, Type current) =>
        MainMenuTabs.Rows.ElementAtOrDefault(MainMenuTabs.IndexOf(current) + Math.Sign(direction))?.State;
}
