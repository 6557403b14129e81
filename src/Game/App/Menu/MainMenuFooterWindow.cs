using Engine;
using Foundation.Ui;

namespace Game.App;

/// <summary>The tabs.</summary>
public sealed class MainMenuFooterWindow : UIFoundationComponent
{
    [Serialized] private Button shopButton = null!;
    [Serialized] private Button deckButton = null!;
    [Serialized] private Button mainMenuButton = null!;
    [Serialized] private Button clubsButton = null!;
    [Serialized] private Button eventsButton = null!;

    private MainMenuUITransitionData mainMenuUITransitionData = null!;

    public Button GetDeckButton => deckButton;

    public Button GetMainMenuButton => mainMenuButton;

    /// <summary>The tabs that have a screen.</summary>
    private (Button Button, Type Tab, Action? Open)[] Tabs =>
    [
        (mainMenuButton, typeof(MainMenuInitialSubState), mainMenuUITransitionData.OnMainMenuCallback),
        (clubsButton, typeof(MainMenuClubsSubState), mainMenuUITransitionData.OnClubsCallback),
        (eventsButton, typeof(MainMenuEventsSubState), mainMenuUITransitionData.OnEventsCallback),
    ];

    /// <summary>In front of the tabs' windows, which enter its layer later: the chosen tab rises above the footer's edge.</summary>
    public override void SetDrawOrder(int position) => base.SetDrawOrder(position + 50);

    public Task SetupAsync(MainMenuUITransitionData data)
    {
        mainMenuUITransitionData = data;
        foreach (var (button, tab, open) in Tabs)
        {
            button.Clicked += () =>
            {
                PlayAnimation(tab);
                open?.Invoke();
            };
        }
        PlayAnimation(data.MainMenuSubStateType);
        return Task.CompletedTask;
    }

    /// <summary>Highlights a tab.</summary>
    public void PlayAnimation(Type? tab)
    {
        foreach (var (button, own, _) in Tabs) button.GetComponent<FooterTab>()!.IsChosen = own == tab;
    }

    public void PlayMainMenuAnimation() => PlayAnimation(typeof(MainMenuInitialSubState));

    public override Task OnUIExit(bool fromTopOfStack)
    {
        foreach (var button in (Button[])[shopButton, deckButton, mainMenuButton, clubsButton, eventsButton]) button.RemoveAllListeners();
        return base.OnUIExit(fromTopOfStack);
    }
}
