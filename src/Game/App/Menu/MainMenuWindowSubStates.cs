/*
 * Runs the tabs that consist of a single sliding window, here clubs and events. The table in
 * MainMenuTabs calls Initialize with the slide, then OnStateEnter opens header, footer and window
 * and starts listening for swipes. OnStateExit undoes this in reverse, swipes first. A new tab of
 * this kind needs only a window type and an empty subclass, plus its row in the table.
 */
using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Ui;
using Game.Tabs;

namespace Game.App;

/// <summary>A tab that shows one window of its own, with header and footer around it.</summary>
public abstract class MainMenuWindowSubState<TWindow>(MainMenuStatesManager mainMenuStatesManager) : ZoState(mainMenuStatesManager)
    where TWindow : SlidingWindow
{
    [Inject] private readonly HorizontalSwipeInputManager swipeInputManager = null!;

    private int enterAnimationHash = -1;

    public void Initialize(int enterAnimationHash) => this.enterAnimationHash = enterAnimationHash;

    public override Task OnStateEnter()
    {
        // GetType gives the concrete subclass, which is the type that the table's rows are looked
        // up by.
        mainMenuStatesManager.HUDWindowsController?.EnterHeaderAndFooterWindowsAsync(GetType(), false, true).Forget();
        GameUIManager.Instance.EnterAsyncWithParameters<TWindow>(window =>
        {
            window.EnterWithAnimation(enterAnimationHash);
            return Task.CompletedTask;
        }).Forget();
        swipeInputManager.Register();
        return Task.CompletedTask;
    }

    public override async Task OnStateExit()
    {
        // Comes before the await, so that the swipe registration is gone while the window is still
        // leaving.
        swipeInputManager.Unregister();
        await GameUIManager.Instance.ExitAsync<TWindow>();
    }
}

public sealed class MainMenuClubsSubState(MainMenuStatesManager mainMenuStatesManager) : MainMenuWindowSubState<ClubsWindow>(mainMenuStatesManager);

public sealed class MainMenuEventsSubState(MainMenuStatesManager mainMenuStatesManager) : MainMenuWindowSubState<EventsWindow>(mainMenuStatesManager);

public sealed class ClubsWindow : SlidingWindow;

public sealed class EventsWindow : SlidingWindow;
