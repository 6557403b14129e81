using Engine;

namespace Game.App;

/// <summary>The order of the tabs, from left to right, and the way in which their windows slide in.</summary>
public static class MainMenuUITransitionController
{
    // Shop (-2) and deck (-1) join with their screens; a swipe goes from neighbour to neighbour of those that are here.
    private static readonly Dictionary<Type, int> Tabs = new()
    {
        [typeof(MainMenuInitialSubState)] = 0,
        [typeof(MainMenuClubsSubState)] = 1,
        [typeof(MainMenuEventsSubState)] = 2,
    };

    private static readonly Dictionary<Type, Action> SubStateToAction = [];

    public static int UISlideEnterRightAnimationHash { get; } = Animator.Hash("SlideEnter_Right");

    public static int UISlideEnterLeftAnimationHash { get; } = Animator.Hash("SlideEnter_Left");

    public static void RegisterSubStateCallbacks(MainMenuUITransitionData data)
    {
        SubStateToAction.Clear();
        SubStateToAction[typeof(MainMenuInitialSubState)] = () => data.OnMainMenuCallback?.Invoke();
        SubStateToAction[typeof(MainMenuClubsSubState)] = () => data.OnClubsCallback?.Invoke();
        SubStateToAction[typeof(MainMenuEventsSubState)] = () => data.OnEventsCallback?.Invoke();
    }

    public static Action GetActionFromSubState(Type tab) => SubStateToAction[tab];

    /// <summary>0 for the same tab.</summary>
    public static int GetAppropriateUIEnterAnimationHash(Type current, Type next) => Math.Sign(Tabs[current] - Tabs[next]) switch
    {
        -1 => UISlideEnterRightAnimationHash,
        1 => UISlideEnterLeftAnimationHash,
        _ => 0,
    };

    /// <summary>The neighbour on that side, null beyond the ends.</summary>
    public static Type? GetSubStateFromDirection(int direction, Type current)
    {
        var index = Tabs[current] + Math.Sign(direction);
        return Tabs.FirstOrDefault(tab => tab.Value == index).Key;
    }
}
