namespace Game.App;

/// <summary>The order of the tabs, from left to right, and the animations that belong to them.</summary>
public static class MainMenuUITransitionController
{
    // Shop (-2) and deck (-1) join with their screens; a swipe goes from neighbour to neighbour of those that are here.
    private static readonly Dictionary<Type, (int Index, int Animation)> Tabs = new()
    {
        [typeof(MainMenuInitialSubState)] = (0, Hash("Match")),
        [typeof(MainMenuClubsSubState)] = (1, Hash("Club")),
        [typeof(MainMenuEventsSubState)] = (2, Hash("Event")),
    };

    private static readonly Dictionary<Type, Action> SubStateToAction = [];

    public static int UISlideEnterRightAnimationHash { get; } = Hash("SlideEnter_Right");

    public static int UISlideEnterLeftAnimationHash { get; } = Hash("SlideEnter_Left");

    /// <summary>The footer's animation of each tab.</summary>
    public static IEnumerable<int> AnimationHashes => Tabs.Values.Select(tab => tab.Animation);

    /// <summary>Never 0, which stands for no animation.</summary>
    public static int Hash(string animation) => animation.GetHashCode(StringComparison.Ordinal) | 1;

    public static void RegisterSubStateCallbacks(MainMenuUITransitionData data)
    {
        SubStateToAction.Clear();
        SubStateToAction[typeof(MainMenuInitialSubState)] = () => data.OnMainMenuCallback?.Invoke();
        SubStateToAction[typeof(MainMenuClubsSubState)] = () => data.OnClubsCallback?.Invoke();
        SubStateToAction[typeof(MainMenuEventsSubState)] = () => data.OnEventsCallback?.Invoke();
    }

    public static Action GetActionFromSubState(Type tab) => SubStateToAction[tab];

    /// <summary>0 for the same tab.</summary>
    public static int GetAppropriateUIEnterAnimationHash(Type current, Type next) => Math.Sign(Tabs[current].Index - Tabs[next].Index) switch
    {
        -1 => UISlideEnterRightAnimationHash,
        1 => UISlideEnterLeftAnimationHash,
        _ => 0,
    };

    /// <summary>The neighbour on that side, null beyond the ends.</summary>
    public static Type? GetSubStateFromDirection(int direction, Type current)
    {
        var index = Tabs[current].Index + Math.Sign(direction);
        return Tabs.FirstOrDefault(tab => tab.Value.Index == index).Key;
    }

    public static int GetAppropriateAnimationHash(Type tab) => Tabs[tab].Animation;
}
