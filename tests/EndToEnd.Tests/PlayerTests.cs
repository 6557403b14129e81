/*
 * Plays one long session, each step a click or key press followed by the window it must lead to,
 * so every step starts from the state the one before it left.
 */
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.App;

public sealed class PlayerTests : Player
{
    [Fact]
    public void FromTheFirstStartThroughEveryScreenAndBack()
    {
        Expect<LoginWindow>("login");
        Click("guest");
        Expect<MainMenuWindow>("home");
        Click("Club");
        Expect<ClubsWindow>("clubs");
        Click("Event", held: 0);
        Expect<EventsWindow>("events");
        PressKey("Escape");
        Expect<MainMenuWindow>("home again");

        Click("settings");
        Expect<SettingsWindow>("settings");
        Click("credits");
        Expect<CreditsWindow>("credits");
        Click("Close");
        Expect<SettingsWindow>("settings again");
        PressKey("Escape");
        Expect<MainMenuWindow>("home after the settings");

        Click("settings");
        // The same button does two things: for the guest it links the account and leads home, and
        // for the linked account it logs out.
        Click("facebook");
        Expect<MainMenuWindow>("home of a linked account");
        Click("settings");
        Expect<SettingsWindow>("settings of a linked account");
        Click("facebook");
        Expect<LoginWindow>("logged out");
        Click("facebook");
        Expect<MainMenuWindow>("home by the linked account");
        Assert.Empty(Errors);

        StopServer();
        Expect<CriticalGenericPopup>("the server is gone");
        RestartServer();
        Click("Primary");
        Expect<MainMenuWindow>("home with the server back");

        var player = UserService.UserData!.UserId;
        CloseGame();
        // Errors of the outage may stand in the list, so it is emptied between the two starts. The
        // last check then speaks only of the second start, which must bring back the same user
        // without a login window.
        Errors.Clear();
        OpenGame();
        Expect<MainMenuWindow>("home at the next start");
        Assert.Equal(player, UserService.UserData!.UserId);
        Assert.Empty(Errors);
    }
}
