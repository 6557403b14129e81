using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Foundation.Ui;
using Game.Match.Pitch;
using Game.Session;
using Game.Tabs;
using OpenResult = VyGacha.Proto.chest_open_response.Types.result_type;

namespace Game.Packs;

/// <summary>Opens packs one after the other: each is asked for, shown and collected before the next. Whatever fails leads back to the menu.</summary>
public sealed class MainMenuGachaOpeningSubState(MainMenuStatesManager mainMenuStatesManager, GameNetworkManager gameNetworkManager) : ZoState(mainMenuStatesManager)
{
    private readonly TouchBeginInputManager inputManager = new();

    [Inject] private readonly SoccerGachaService gachaService = null!;

    private List<string> packsToOpen = [];
    private Action? onFinishCallback;
    private CancellationTokenSource cancellationTokenSource = new();
    private GachaOpeningSequenceController? gachaOpeningSequenceController;

    private bool IsCancelled => cancellationTokenSource.IsCancellationRequested;

    private IHUDWindowsController Menu => mainMenuStatesManager.HUDWindowsController!;

    /// <param name="packs">Opened from the last one to the first; each is taken out when it has been.</param>
    /// <param name="onFinish">Called when the menu may come back.</param>
    /// <param name="cancellation">Cancelled here when nothing more can be opened.</param>
    public void Initialize(List<string> packs, Action onFinish, CancellationTokenSource cancellation) =>
        (packsToOpen, onFinishCallback, cancellationTokenSource) = (packs, onFinish, cancellation);

    public override async Task OnStateEnter()
    {
        gameNetworkManager.OnCommClosed += OnCommClosed;
        if (InputManager.Instance is { } input)
        {
            input.SwitchInputManagerToNone();
            input.RegisterInput(inputManager);
            // A lesson may have locked the home screen that the pack comes from.
            input.InputEnabled = true;
        }
        // The crowd around the stage is ready when the scene asks for it.
        PaintedTextures.PaintAhead();
        // Below it they leave unseen.
        await Menu.ShowLoadingAsync();
        await Menu.ExitHeaderAndFooterWindow();
        // One that was opened just before the pack came would cover it.
        await GameUIManager.Instance.ExitAllAsync(GameUILayers.Popup);
        OpenNextPack().Forget();
    }

    public override async Task OnStateExit()
    {
        gameNetworkManager.OnCommClosed -= OnCommClosed;
        cancellationTokenSource.Cancel();
        InputManager.Instance?.SwitchInputManagerToNone();
        await CloseScene();
        CameraManager.Instance.EnableCamera(VirtualCameras.MatchEnter);
        MenuScenery.Current?.Show(true);
    }

    private async Task OpenNextPack()
    {
        try
        {
            while (packsToOpen.Count > 0 && !IsCancelled)
            {
                var isShown = await OpenPack(packsToOpen[^1]);
                packsToOpen.RemoveAt(packsToOpen.Count - 1);
                // From now on the player leads on: see OnAnimationFinished.
                if (isShown) return;
            }
        }
        catch (Exception e)
        {
            Log.Exception(e, $"opening the pack \"{packsToOpen.LastOrDefault()}\"");
            Fail();
        }
        await CleanUp();
    }

    /// <summary>The loading screen hides the stage until its pack can fall.</summary>
    /// <returns>False when there is nothing to see.</returns>
    private async Task<bool> OpenPack(string packId)
    {
        MenuScenery.Current?.Show(false);
        await ZoSceneManager.Instance.LoadScene(nameof(Scenes.GachaOpeningScene));
        CameraManager.Instance.EnableCamera(VirtualCameras.PackOpening);
        if (!await SendOpenRequest(packId)) return false;

        var rewards = gachaService.GetLastGachaRewards();
        if (rewards.Rewards.Count == 0)
        {
            Log.Warning($"There was nothing in the pack \"{packId}\".");
            await CloseScene();
            return false;
        }
        var controller = gachaOpeningSequenceController = GameLoop.Current.Scenes.FindFirst<GachaOpeningSequenceController>()!;
        await controller.Initialise(SoccerGachaPack.GetGachaPackContents(packId).PackAsset, rewards, () => OnAnimationFinished().Forget());
        await Menu.HideLoadingAsync();
        if (IsCancelled) return false;
        inputManager.OnTouchBegin += controller.PopReward;
        controller.PopReward();
        return true;
    }

    /// <returns>False when the pack stays closed: then no other is opened either.</returns>
    private async Task<bool> SendOpenRequest(string packId)
    {
        if (IsCancelled) return false;
        var answer = await gachaService.SendProductChestOpenRequest(packId, cancellationTokenSource.Token);
        if (IsCancelled) return false;
        if (answer is { OpenResponse.Result: OpenResult.Success })
        {
            CurrencyUpdater.Announce();
            return true;
        }
        // A dead line is nobody's mistake.
        if (answer is null) Log.Warning($"The pack \"{packId}\" could not be opened: no answer.");
        else Log.Error($"The pack \"{packId}\" could not be opened: {answer.OpenResponse?.Result}.");
        Fail();
        return false;
    }

    /// <summary>The player has collected what was in the pack.</summary>
    private async Task OnAnimationFinished()
    {
        await Menu.ShowLoadingAsync();
        await CloseScene();
        await OpenNextPack();
    }

    private void OnCommClosed(CommCloseReason reason) => EngineThreadDispatcher.Invoke(cancellationTokenSource.Cancel, true);

    /// <summary>A lost connection has a popup of its own.</summary>
    private void Fail()
    {
        cancellationTokenSource.Cancel();
        if (gameNetworkManager.IsConnected) GenericPopupUtils.EnterGenericErrorPopup().Forget();
    }

    /// <summary>The way back to the menu, unless something else leads away by now.</summary>
    private async Task CleanUp()
    {
        await CloseScene();
        onFinishCallback?.Invoke();
        if (gameNetworkManager.IsConnected && IsInCharge)
        {
            mainMenuStatesManager.TransitionToPrevious();
            await Wait.Until(() => !mainMenuStatesManager.Exists() || mainMenuStatesManager.HasFailed || mainMenuStatesManager.GetActiveState() != this);
        }
        await Menu.HideLoadingAsync();
    }

    private async Task CloseScene()
    {
        if (gachaOpeningSequenceController is { } controller)
        {
            gachaOpeningSequenceController = null;
            inputManager.OnTouchBegin -= controller.PopReward;
            controller.CleanUp();
        }
        await ZoSceneManager.Instance.UnloadScene(nameof(Scenes.GachaOpeningScene));
    }
}
