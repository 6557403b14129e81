/*
 * Shows the menu's tabs and passes presses on to the menu. The name of each button's scene object
 * is its key into MainMenuTabs, which supplies the state to highlight and the callback to run.
 * SetupAsync connects the buttons and stores the transition data, and OnUIExit disconnects them
 * again.
 */
using Engine;
using Foundation.Ui;

namespace Game.App;

/// <summary>The tabs.</summary>
public sealed class MainMenuFooterWindow : UIFoundationComponent
{
    private MainMenuUITransitionData mainMenuUITransitionData = null!;

    public Button GetDeckButton => GetButton(MainMenuTabs.Deck);

    public Button GetMainMenuButton => GetButton(MainMenuTabs.Home);

    private IEnumerable<FooterTab> Buttons => Owner.GetComponentsInChildren<FooterTab>();

    /// <summary>In front of the tabs' windows, which enter its layer later: the chosen tab rises above the footer's edge.</summary>
    public override void SetDrawOrder(int position) => base.SetDrawOrder(position + 50);

    public Task SetupAsync(MainMenuUITransitionData data)
    {
        mainMenuUITransitionData = data;
        // Adds a listener on each call, so set up once per opening: a second call would make one
        // press open the tab twice. A name without a tab leaves its button dead.
        foreach (var button in Buttons)
        {
            var tab = MainMenuTabs.Find(button.Owner.Name);
            button.Button.Interactable = tab is not null;
            if (tab is not null) button.Button.Clicked += () => Open(tab);
        }
        PlayAnimation(data.MainMenuSubStateType);
        return Task.CompletedTask;
    }

    /// <summary>Highlights a tab.</summary>
    public void PlayAnimation(Type? tab)
    {
        // Null clears the highlight on all buttons. The check keeps a button without a tab, whose
        // state is null too, from matching it.
        foreach (var button in Buttons) button.IsChosen = tab is not null && MainMenuTabs.Find(button.Owner.Name)?.State == tab;
    }

    public void PlayMainMenuAnimation() => PlayAnimation(typeof(MainMenuInitialSubState));

    public void PlayShopAnimation() => PlayAnimation(MainMenuTabs.Find(MainMenuTabs.Shop)?.State);

    public override Task OnUIExit(bool fromTopOfStack)
    {
        foreach (var button in Buttons) button.Button.RemoveAllListeners();
        return base.OnUIExit(fromTopOfStack);
    }

    private void Open(MainMenuTab tab)
    {
        // Highlights before the tab has opened. If the menu drops the request, the next
        // EnterFooterWindowAsync sets the highlight right.
        PlayAnimation(tab.State);
        tab.Callback(mainMenuUITransitionData);
    }

    /// <summary>
    /// Throws when no button bears the tab's name, so renaming a scene object breaks its getter.
    /// </summary>
    private Button GetButton(string tab) => Buttons.First(button => button.Owner.Name == tab).Button;
}
