/*
 * Fills the home screen and passes its button presses on to the callbacks it was given. SetupAsync
 * wires the level editor and play buttons, and three further methods start the prize road, the
 * points bank and the trophy road, each handing its work to a controller of its own. SetupAsync
 * has to come before a press on the trophy road button, because it creates the token source which
 * that press hands to the event reporter. Offers stay a separate step, and leaving the screen
 * switches them off again.
 */
using Engine;
using Foundation.Ui;
using Game.Progression;
using Game.Tabs;

namespace Game.App;

/// <summary>The home screen.</summary>
public sealed class MainMenuWindow : SlidingWindow
{
    [Serialized] private Button levelEditorButton = null!;
    [Serialized] private Button playButton = null!;
    [Serialized] private TrophyRoadUIController trophyRoadUIController = null!;
    [Serialized] private Button trophyRoadEntryButton = null!;
    [Serialized] private SceneObject popupPromotionComponent = null!;
    [Serialized] private PrizeRoadUIController prizeRoadUIController = null!;
    [Serialized] private PointsBankUIController pointsBankUIController = null!;

    private Action? trophyRoadEntryCallback;
    private CancellationTokenSource cancellationTokenSource = null!;

    public Button GetPlayButton => playButton;

    public Button GetTrophyRoadButton => trophyRoadEntryButton;

    /// <summary>Claims the prize that is ready.</summary>
    public Button GetRewardContainerButton => prizeRoadUIController.PrizeRoadView.RewardButton;

    /// <summary>What leads nowhere yet cannot be pressed.</summary>
    public Task SetupAsync(MainMenuWindowData data)
    {
        // The two buttons treat a missing callback differently: the level editor button
        // disappears, while the play button stays visible but cannot be pressed.
        levelEditorButton.Owner.SetActive(data.OnLevelEditorCallback is not null);
        playButton.Interactable = data.OnPlayCallback is not null;
        // Each call adds another listener, which is why OnUIExit clears both buttons. Without
        // that, a second setup of the same window would run the callback twice for one press.
        levelEditorButton.Clicked += () => data.OnLevelEditorCallback?.Invoke();
        playButton.Clicked += () => data.OnPlayCallback?.Invoke();
        cancellationTokenSource = new CancellationTokenSource();
        return Task.CompletedTask;
    }

    public Task InitializePrizeRoad(bool forceRefresh) => prizeRoadUIController.Initialize(forceRefresh);

    /// <summary>
    /// The bank shows its numbers at once and awaits the given task only before it reports its
    /// impression, so a slow road does not hold the numbers back.
    /// </summary>
    public Task InitializePointsBank(Task prizeRoad) => pointsBankUIController.Initialize(prizeRoad);

    public Task InitializeTrophyRoad(Action? entryCallback)
    {
        trophyRoadEntryCallback = entryCallback;
        trophyRoadEntryButton.Interactable = entryCallback is not null;
        trophyRoadEntryButton.Clicked += OnTrophyRoadClicked;
        return trophyRoadUIController.InitializeAsync();
    }

    /// <summary>From now on those that are due open by themselves.</summary>
    public void ShowOffers() => popupPromotionComponent.SetActive(true);

    public override Task OnUIEnter()
    {
        // The base task is started but not awaited, so whoever awaits this method goes on without
        // waiting for it to finish.
        base.OnUIEnter().Forget();
        return Task.CompletedTask;
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        popupPromotionComponent.SetActive(false);
        levelEditorButton.RemoveAllListeners();
        playButton.RemoveAllListeners();
        return base.OnUIExit(fromTopOfStack);
    }

    private void OnTrophyRoadClicked()
    {
        trophyRoadEntryCallback?.Invoke();
        TrophyRoadEventReporterService.TrophyRoadEventReporter?.ReportOpenEvent(cancellationTokenSource);
    }
}

public sealed class MainMenuWindowData(Action? onLevelEditorCallback, Action? onPlayCallback)
{
    public Action? OnLevelEditorCallback { get; } = onLevelEditorCallback;

    public Action? OnPlayCallback { get; } = onPlayCallback;
}
