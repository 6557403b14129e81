/*
 * Follows the hand that leads a new player to his first upgrade, and checks that it finds him
 * again wherever he strays. PlayAsync prepares an account in a first game, edits its record while
 * the server is down, and runs the test's steps in a second game. Hint tells which button the hand
 * points at, ExpectHint waits for it, and Press works the windows' buttons as the player would.
 * The game and the player are shared fields that PlayAsync fills, so the helpers work only inside
 * its steps.
 */
using System.Numerics;
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Game.Footballers;
using Game.Tutorial;
using LocalServer.Accounts;

namespace EndToEnd.Tests;

/// <summary>A new player has opened his first pack.</summary>
public sealed class FirstUpgradeTests : IDisposable
{
    /// <summary>
    /// The lessons that the account counts as having finished, in the form in which the record
    /// keeps them. The upgrade is not among them, so it is the next to be taught.
    /// </summary>
    private const string Learned = """
        {"match01_round01_ftue":true,"match01_round02_ftue":true,"match01_round03_ftue":true,"match02_round01_ftue":true,"match02_round02_ftue":true,"mainMenu_reward_claim_ftue":true}
        """;

    /// <summary>
    /// The data folder is static. Its value is taken here, before any game of the test starts, and
    /// put back at the end.
    /// </summary>
    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private HeadlessGame game = null!;
    private MatchPlayer player = null!;

    public void Dispose()
    {
        App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
    }

    /// <summary>The button under the tip of the hand, with the footballer whose card it belongs to.</summary>
    private static string? Hint
    {
        get
        {
            // Null means that nothing is highlighted, which differs from the empty text that
            // results when the hand points at no button.
            if (HighlightManager.Instance?.Current is not { } shown) return null;
            // The tip is the middle of the highlighted element, moved by the hand's offset if a
            // hand is shown.
            var (center, hits) = (((RectTransform)shown.FromTransform).WorldCenter, new List<SceneObject>());
            var tip = new Vector2(center.X, center.Y) + (shown.HandInfo.UseHighlightHand ? shown.HandInfo.PositionOffset : default);
            // Goes by what really lies under the tip, so a window that covers the button changes
            // the result.
            EventSystem.Current!.Raycast(Screen.ToWindow(tip), hits);
            var button = hits.FirstOrDefault()?.GetComponentInParent<Button>();
            // A card's button gives "pelle upgrade", while one outside the cards has no footballer
            // in front and gives "Match" after trimming.
            return $"{button?.Owner.GetComponentInParent<BaseDeckItemHolder>()?.CardView.FootballerData.Footballer.ProductName} {button?.Owner.Name}".Trim();
        }
    }

    /// <summary>
    /// Two footballers could be upgraded, so that the end can show that nobody is led to the second
    /// after the first.
    /// </summary>
    [Fact]
    public Task WhoeverStraysFromTheWayToItIsLedBackFromWhereHeIs() => PlayAsync(["pelle", "nimba"], Stray);

    [Fact]
    public Task NobodyIsLedToAFootballerWhomHeHasTakenOutOfHisDeck() => PlayAsync(["pelle"], () =>
    {
        Press<MainMenuFooterWindow>("Deck");
        ExpectHint("pelle deck-slot");
        player.Click(GameUIManager.Instance.GetInstanceFromType<DeckWindow>()!.EquippedCardsHolders[0].GetComponent<Button>()!);
        ExpectHint("pelle upgrade");
        Press<DeckWindow>("swap");
        ExpectHint("swap-exit");
        // Yumi takes the place of pelle, who then is no longer in the deck. The hand must give up
        // on him and point to the match.
        player.Click(GameUIManager.Instance.GetInstanceFromType<DeckWindow>()!.Owner.GetComponentsInChildren<BaseDeckItemHolder>()
            .First(holder => holder.CardView.FootballerData.Footballer.ProductName == "yumi").GetComponent<Button>()!);
        ExpectHint("Match");
        Press<MainMenuFooterWindow>("Match");
        // The coach speaks of that button alone, and waits for whoever looks at something else first.
        Press<MainMenuHeaderWindow>("Settings");
        Assert.True(game.StepUntil(HeadlessGame.IsOpen<SettingsWindow>, 10));
        // Two seconds give the bubble time to appear wrongly over the settings before its absence
        // is checked.
        game.StepUntil(() => false, 2);
        Assert.False(HeadlessGame.IsOpen<FTUESpeechBubbleWindow>());
        Press<SettingsWindow>("Close");
        ExpectHint("play");
        Assert.True(HeadlessGame.IsOpen<FTUESpeechBubbleWindow>());
        Press<MainMenuHeaderWindow>("Settings");
        Assert.True(game.StepUntil(() => !HeadlessGame.IsOpen<FTUESpeechBubbleWindow>(), 1));
        Assert.Empty(game.Errors);
    });

    /// <summary>While the coach speaks of it, no button can be pressed.</summary>
    [Fact]
    public Task WhoeverLacksThePrizeBeforeItGetsHisMenuBack() => PlayAsync([], () =>
    {
        Assert.True(game.StepUntil(HeadlessGame.IsOpen<FTUESpeechBubbleWindow>, 20));
        // Press waits until the button can be pressed and fails after 20 seconds, so it is itself
        // the check that the menu was given back.
        Press<MainMenuWindow>("play");
    }, record =>
    {
        // Takes the lesson about the prize out of the finished ones, so that it starts, while the
        // claim below says that the prize has been collected already.
        record.Settings["ftue"] = Learned.Replace(""","mainMenu_reward_claim_ftue":true""", "", StringComparison.Ordinal);
        record.Economy.Claims["ftue_match02_reward"] = 1;
    });

    /// <param name="upgradeable">Of these he has enough cards.</param>
    /// <param name="play">What he does.</param>
    /// <param name="change">What else the server knows of him.</param>
    private async Task PlayAsync(string[] upgradeable, Action play, Action<AccountRecord>? change = null)
    {
        await using var server = await TestServer.StartAsync();
        // The first game serves only to create the account. It may end as soon as a tutorial
        // plays, because by then the player is signed in.
        using (game = new HeadlessGame(folder, server.Server.Invitation) { Speed = 8 })
        {
            Assert.True(game.StepUntil(game.IsIn<LoginState>, 60));
            HeadlessGame.Resolve<LoginManager>().OnGuestLogin();
            Assert.True(game.StepUntil(() => TutorialManager.Instance.IsAnyTutorialPlaying(), 60));
        }
        // The record is edited between stopping and restarting, so the running server can neither
        // overwrite the change nor miss it.
        await server.StopAsync();
        StoredAccounts.Change(server.Folder, UserService.UserData!.UserId!, record =>
        {
            record.Settings["ftue"] = Learned;
            record.Economy.Wallet["yumi"]["level"] = 1;
            foreach (var footballer in upgradeable) record.Economy.Wallet[footballer]["cards"] = 4;
            change?.Invoke(record);
        });
        await server.RestartAsync();
        // The same folder is used again, so this game knows the guest and reaches the menu without
        // a login.
        using (game = new HeadlessGame(folder, server.Server.Invitation))
        {
            Assert.True(game.StepUntil(game.IsIn<MainMenuState>, 60));
            // Speeded up only after the menu is reached, so the start runs at normal speed.
            game.Speed = 8;
            player = new MatchPlayer(game);
            play();
        }
    }

    private void Stray()
    {
        ExpectHint("Deck");
        Press<MainMenuFooterWindow>("Deck");
        // The collection is what interests him.
        game.StepUntil(HeadlessGame.IsOpen<DeckWindow>, 10);
        // The wheel acts on what is under the pointer, so it goes to the middle of the screen
        // first. Five steps scroll the deck's slots away, and the hint must still reach the card.
        game.Loop.Input.SetPointer(new Vector2(Screen.Width, Screen.Height) / 2, held: false);
        for (var i = 0; i < 5; i++)
        {
            game.Loop.Input.Wheel = -3;
            game.Step();
        }
        ExpectHint("pelle deck-slot");

        // What the coach says about the deck would cover other screens.
        for (var i = 0; i < 2; i++)
        {
            player.Click(GameUIManager.Instance.GetInstanceFromType<DeckWindow>()!.EquippedCardsHolders[0].GetComponent<Button>()!);
            ExpectHint("pelle upgrade");
            Assert.True(HeadlessGame.IsOpen<FTUESpeechBubbleWindow>());
            Press<MainMenuFooterWindow>("Match");
            ExpectHint("Deck");
            Assert.False(HeadlessGame.IsOpen<FTUESpeechBubbleWindow>());
            Press<MainMenuFooterWindow>("Deck");
            ExpectHint("pelle deck-slot");
        }

        // Opens the menu of another footballer and his page, where the only way back to the lesson
        // is to close it.
        player.Click(GameUIManager.Instance.GetInstanceFromType<DeckWindow>()!.EquippedCardsHolders[1].GetComponent<Button>()!);
        Press<DeckWindow>("info");
        ExpectHint("close");
        Press<FootballerInfoWindow>("close");
        ExpectHint("pelle deck-slot");

        // As he opens everything else on his desktop.
        for (var i = 0; i < 2; i++) player.Click(GameUIManager.Instance.GetInstanceFromType<DeckWindow>()!.EquippedCardsHolders[0].GetComponent<Button>()!);
        ExpectHint("pelle upgrade");
        Press<DeckWindow>("swap");
        ExpectHint("swap-exit");
        Press<DeckWindow>("swap-exit");
        ExpectHint("pelle deck-slot");

        Press<MainMenuFooterWindow>("Match");
        ExpectHint("Deck");
        Press<MainMenuHeaderWindow>("Settings");
        // As long as the settings are open, nothing may be highlighted.
        ExpectHint(null);
        Press<SettingsWindow>("Close");
        ExpectHint("Deck");

        Press<MainMenuFooterWindow>("Deck");
        ExpectHint("pelle deck-slot");
        player.Click(GameUIManager.Instance.GetInstanceFromType<DeckWindow>()!.EquippedCardsHolders[0].GetComponent<Button>()!);
        ExpectHint("pelle upgrade");
        // This button opens the footballer's page. The upgrade itself is bought by the one of the
        // same name there, which is why the coins are read in between.
        Press<DeckWindow>("upgrade");
        ExpectHint("upgrade");
        var coins = WyxHelper.GetProductAmountInWallet("coin");
        Press<FootballerInfoWindow>("upgrade");
        // The amount falls only when the purchase has gone through, so this wait shows that it
        // succeeded.
        Assert.True(game.StepUntil(() => WyxHelper.GetProductAmountInWallet("coin") < coins, 20));
        // He has learned it, and nobody asks for a second one.
        Press<FootballerInfoWindow>("close");
        ExpectHint("Match");
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Waits up to 20 seconds for the hint, as it may pass through other states first. A null
    /// stands for no highlight at all.
    /// </summary>
    private void ExpectHint(string? button)
    {
        Assert.True(game.StepUntil(() => Hint == button, 20), $"He is led to \"{Hint}\" instead of \"{button}\".");
        // Nobody aims at what is still on its way.
        game.StepUntil(() => false, 0.5);
    }

    /// <summary>
    /// The window type keeps buttons of the same name apart, such as "upgrade" on the deck and on
    /// the footballer's page.
    /// </summary>
    private void Press<TWindow>(string name) where TWindow : UIComponent
    {
        Assert.True(game.StepUntil(() => MatchPlayer.FindButton<TWindow>(name) is not null, 20), $"There is no button \"{name}\" to press.");
        player.Click(MatchPlayer.FindButton<TWindow>(name)!);
    }
}
