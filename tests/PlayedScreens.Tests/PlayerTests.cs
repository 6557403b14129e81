/*
 * Drives whole journeys through the menus, with game and server restarted on the way, to see that
 * screens, accounts and stored data agree. Each test logs in as a guest, goes on by clicks and
 * names the window it expects next. Where a test needs cards or packs that a new player lacks, it
 * closes the game, stops the server, changes the stored account, and then starts the server before
 * the game. The helpers at the end read the live scene, so they need the window they ask for to be
 * there.
 */
using System.Numerics;
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Game.Footballers;
using Game.Packs;
using Game.Shop;

namespace PlayedScreens.Tests;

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
        Click("Plus");
        Expect<ShopWindow>("shop by a plus sign");
        Click("Match");
        Expect<MainMenuWindow>("home after the shop");

        Click("Settings");
        Expect<SettingsWindow>("settings");
        Click("credits");
        Expect<CreditsWindow>("credits");
        Click("Close");
        Expect<SettingsWindow>("settings again");
        PressKey("Escape");
        Expect<MainMenuWindow>("home after the settings");

        // One button does three things in turn: it links the guest's account, logs a linked
        // account out from the settings, and logs in again from the login window.
        Click("Settings");
        Click("facebook");
        Expect<MainMenuWindow>("home of a linked account");
        Click("Settings");
        Expect<SettingsWindow>("settings of a linked account");
        Click("facebook");
        Expect<LoginWindow>("logged out");
        Click("facebook");
        Expect<MainMenuWindow>("home by the linked account");
        // Asserted before the server is stopped, because Errors is cleared further down and what
        // came up until now would be lost.
        Assert.Empty(Errors);

        StopServer();
        Expect<CriticalGenericPopup>("the server is gone");
        RestartServer();
        Click("Primary");
        Expect<MainMenuWindow>("home with the server back");

        var player = UserService.UserData!.UserId;
        CloseGame();
        Errors.Clear();
        OpenGame();
        // No login window comes in between: the game has to remember the account, which the user
        // id below confirms.
        Expect<MainMenuWindow>("home at the next start");
        Assert.Equal(player, UserService.UserData!.UserId);
        Assert.Empty(Errors);
    }

    [Fact]
    public void FootballersSwapGetBetterAndStayWhereTheyAre()
    {
        Expect<LoginWindow>("login");
        Click("guest");
        Expect<MainMenuWindow>("home");
        Click("Deck");
        Expect<DeckWindow>("deck");
        // Names are read before the swap, since the slots themselves say nothing about who was
        // there earlier.
        var (first, second) = (InDeck(0), InDeck(1));
        Click(() => FindSlot(0), "first card");
        Click("swap");
        Click(() => FindSlot(1), "second card");
        Expect<DeckWindow>("deck after a swap");
        Click("Match");
        Expect<MainMenuWindow>("home after the deck");

        var player = UserService.UserData!.UserId!;
        CloseGame();
        StopServer();
        // The cards go to the second footballer, because after the swap he stands in slot 0, the
        // one that is upgraded below.
        ChangeAccount(player, record => record.Economy.Wallet[second]["cards"] = 4);
        RestartServer();
        OpenGame();
        Expect<MainMenuWindow>("home at the next start");
        Click("Deck");
        Expect<DeckWindow>("deck at the next start");
        // Read after both ends have restarted, so the swapped order must come from stored data and
        // not from memory.
        Assert.Equal((second, first), (InDeck(0), InDeck(1)));

        var coins = WyxHelper.GetProductAmountInWallet("coin");
        Click(() => FindSlot(0), "first card");
        Click("upgrade");
        Expect<FootballerInfoWindow>("footballer");
        Click(() => Open<FootballerInfoWindow>().GetUpgradeButton(), "upgrade");
        Expect<FootballerInfoWindow>("footballer after his upgrade");
        Assert.Equal(2, WyxHelper.GetProductPropertyValueInWallet(second, "level"));
        // The upgrade must cost at least one coin and must not overdraw: with 100 coins before, 0
        // to 99 are accepted.
        Assert.InRange(WyxHelper.GetProductAmountInWallet("coin"), 0, coins - 1);
        Click(() => Open<FootballerInfoWindow>().GetCloseButton(), "close");
        Expect<DeckWindow>("deck after an upgrade");
        Assert.Empty(Errors);
    }

    [Fact]
    public void APackOfEachKindOpensByItself()
    {
        var packs = PackKinds.All;
        Expect<LoginWindow>("login");
        Click("guest");
        Expect<MainMenuWindow>("home");
        var player = UserService.UserData!.UserId!;
        CloseGame();
        StopServer();
        // Gives one pack of each kind. The whole wallet entry is replaced, so other properties of
        // that product do not remain.
        ChangeAccount(player, record => Array.ForEach(packs, pack => record.Economy.Wallet[pack] = new() { ["amount"] = 1 }));
        RestartServer();
        OpenGame();
        Haste = 4;
        for (var pack = 1; pack <= packs.Length; pack++)
        {
            // The number of taps a pack needs is not fixed, so tapping goes on until the summary
            // is complete. The limit of 400 turns a stuck opening into a failure that shows the
            // errors.
            for (var taps = 0; !IsSummaryFull(); taps++)
            {
                Assert.True(taps < 400, string.Join("\n", Errors));
                Tap(new Vector2(270, 200));
            }
            Keep($"pack {pack}");
            Click("Collect");
            // Waits for the old summary to go; otherwise the next turn of the loop could take it
            // for the summary of the next pack.
            RunUntil(() => !IsSummaryFull(), 10);
        }
        Haste = 1;
        Expect<MainMenuWindow>("home after the packs");
        // No product of this type may have properties left, which shows that the packs were used
        // up and not merely shown.
        Assert.Empty(WyxHelper.GetProductPropertyValuesInWalletForType("gacha"));
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Rewards must be there and Collect must have grown to its full scale of 1, as a click on it
    /// follows. No summary window counts as not full.
    /// </summary>
    private static bool IsSummaryFull() => GameLoop.Current.Scenes.FindFirst<GachaOpeningSummaryWindow>()?.Owner is { } summary
        && summary.Find("Rewards")!.Children.Any() && summary.Find("Collect")!.Transform.LocalScale.X >= 1;

    /// <summary>
    /// Looks the window up on each call. If it is missing, the null gets through here and fails at
    /// the caller's first use.
    /// </summary>
    private static T Open<T>() where T : Component => GameLoop.Current.Scenes.FindFirst<T>()!;

    private static string InDeck(int slot) => Open<DeckWindow>().EquippedCardsHolders[slot].CardView.FootballerData.Footballer.ProductName;

    private static Button FindSlot(int slot) => Open<DeckWindow>().EquippedCardsHolders[slot].GetComponent<Button>()!;
}
