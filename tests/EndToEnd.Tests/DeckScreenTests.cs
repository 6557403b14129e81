/*
 * Plays through the deck's tab with a real server behind it: swapping and equipping cards, leaving
 * with Escape, the ways to the shop and the notice on the tab. Each test starts signed in and may
 * restart with a changed account record. The helpers open tabs, tap cards and choose from their
 * menus, and let some time pass after each step so that the next one finds the screen at rest.
 * Comparisons go through the names of the footballers in the equipped slots.
 */
using Engine;
using Foundation.Economy;
using Foundation.Net;
using Foundation.Ui;
using Game.App;
using Game.Footballers;
using Game.Shop;
using Google.Protobuf;
using Wyx.Proto;

namespace EndToEnd.Tests;

/// <summary>The deck's tab, with the server behind it.</summary>
public sealed class DeckScreenTests : WholeGame
{
    /// <summary>
    /// The first is a goalkeeper who is not in the starting deck. The second is missing from the
    /// wallet until a test sends him.
    /// </summary>
    private const string Keeper = "bram", Newcomer = "toivo";

    private DeckWindow Window => GameUIManager.Instance.GetInstanceFromTypeOnLayer<DeckWindow>(GameUILayers.Window)!;

    /// <summary>
    /// Evaluated anew each time it is read, so a test that wants to compare with an earlier line-up
    /// has to copy it into an array first.
    /// </summary>
    private IEnumerable<string> Squad => Window.EquippedCardsHolders.Select(slot => slot.CardView.FootballerData.Footballer.ProductName);

    private string Counted => Window.Owner.GetComponentInChildren<CardCollectionFilters>()!.GetComponent<Label>()!.Text;

    /// <summary>Those of the first deck, and one more.</summary>
    private static string Twelve => $"12/{FootballersManager.Instance!.AllFootballers.Values.Count}";

    public DeckScreenTests() => SignIn();

    [Fact]
    public void TheSquadLinesUpAsThePlayerLeftIt()
    {
        // The record is changed while the game restarts, so the player signs in to a wallet that
        // already has these values.
        Restart(record =>
        {
            // A first card waits to be unlocked. Another one comes from content with more levels.
            record.Economy.Wallet[Keeper]["cards"] = 3;
            record.Economy.Wallet["pelle"]["level"] = 99;
        });
        Open<DeckWindow>(MainMenuTabs.Deck);
        Assert.Equal(Twelve, Counted);
        var former = Squad.ToArray();

        // Neither the goalkeeper's slot at the end nor the card's own slot is a valid partner, so
        // the line-up stays as it was and the choice goes on. The tap on the fifth slot then
        // completes the swap.
        Choose(Window.EquippedCardsHolders[0], DeckDropDownActions.Swap);
        Tap(Window.EquippedCardsHolders[^1]);
        Tap(Window.EquippedCardsHolders[0]);
        Assert.Equal(former, Squad);
        Tap(Window.EquippedCardsHolders[4]);
        // The same from the collection: a goalkeeper cannot go to the third slot, and only the
        // last one takes him.
        Choose(FindSlot(Keeper), DeckDropDownActions.Equip);
        Tap(Window.EquippedCardsHolders[2]);
        Tap(Window.EquippedCardsHolders[^1]);
        // The first and the fifth footballer have changed places, those between and after them
        // stay, and the new goalkeeper replaces the last entry.
        string[] wanted = [former[4], .. former[1..4], former[0], .. former[5..^1], Keeper];
        Assert.Equal(wanted, Squad);

        Open<MainMenuWindow>(MainMenuTabs.Home);
        // After the restart the line-up can only come from what was stored, not from the window
        // that was changed.
        Restart();
        Open<DeckWindow>(MainMenuTabs.Deck);
        Assert.Equal(wanted, Squad);
        Assert.Empty(Errors);
    }

    [Fact]
    public void EscapeEndsASwapAndClosesAMenuBeforeItLeadsHome()
    {
        Open<DeckWindow>(MainMenuTabs.Deck);
        var slot = (DropDownDeckItemHolder)Window.EquippedCardsHolders[0];
        Choose(slot, DeckDropDownActions.Swap);
        PressEscape();
        // The button exists only as long as a swap waits for its partner, so null means that the
        // swap has ended.
        Assert.Null(Window.ChoiceExitButton);
        // No touch has closed it.
        Assert.True(slot.IsMenuOpen);
        PressEscape();
        Assert.False(slot.IsMenuOpen);
        PressEscape();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow)), limit: 5));

        void PressEscape()
        {
            Loop.Input.Press(Key.Escape);
            Loop.RunUntil(() => false, limit: 0.5);
        }
    }

    /// <summary>When the second click comes, the menu has closed: it falls on the card below.</summary>
    [Fact]
    public void ADoubleClickInACardsMenuSwapsWithNobody()
    {
        Open<DeckWindow>(MainMenuTabs.Deck);
        var former = Squad.ToArray();
        var slot = (DropDownDeckItemHolder)Window.EquippedCardsHolders[0];
        Tap(slot);
        // The place is taken while the menu is open, because the second click must hit the same
        // spot after the button has gone.
        var swap = PlaceOf(slot.DeckItemDropDown.GetButtonForAction(DeckDropDownActions.Swap)!);
        for (var click = 1; click <= 2; click++)
        {
            Press(swap);
            Release();
            // A quarter of a second lies between the clicks, as in a double click.
            Loop.RunUntil(() => false, limit: 0.25);
        }
        // The swap still waits for a partner: the second click neither ended it nor found one.
        Assert.NotNull(Window.ChoiceExitButton);
        Assert.Equal(former, Squad);

        // Whoever is quick has chosen another card by now.
        Press(PlaceOf(Window.EquippedCardsHolders[1]));
        Release();
        Assert.Equal([former[1], former[0], .. former[2..]], Squad);
    }

    [Fact]
    public void TheCountersLeadFromAFootballersPageToTheShop()
    {
        Open<DeckWindow>(MainMenuTabs.Deck);
        Choose(Window.EquippedCardsHolders[0], DeckDropDownActions.Info);
        Assert.True(GameUIManager.Instance.IsUIOpen(typeof(FootballerInfoWindow)));
        var header = GameUIManager.Instance.GetInstanceFromType<MainMenuHeaderWindow>()!.Owner;
        // Pressed at its place on the screen and not by a direct click, so that a window lying
        // over the header would make the test fail.
        Press(PlaceOf(header.GetComponentInChildren<MainMenuHeaderCurrencyUpdater>()!.Owner.GetComponentInChildren<Button>()!.RectTransform));
        Release();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(ShopWindow)), limit: 30, realTime: true), "The shop did not open.");
        Assert.True(Loop.RunUntil(() => Loop.Scenes.FindFirst<ShopManager>()?.SectionInView?.GetName() == "ShopCoins", limit: 5), "He does not see the coins.");
        Assert.True(Loop.RunUntil(() => !GameUIManager.Instance.IsUIOpen(typeof(FootballerInfoWindow)), limit: 5), "The footballer covers it.");
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhoComesHomeWithTheCoinsForAnUpgradeSeesItOnTheDecksTab()
    {
        // With enough cards but no coins, the coins are all that keeps him from the upgrade. The
        // notice must therefore be missing at first and appear after the gift.
        Restart(record =>
        {
            record.Economy.Wallet["pelle"]["cards"] = 4;
            record.Economy.Wallet["coin"]["amount"] = 0;
        });
        Open<ClubsWindow>(MainMenuTabs.Club);
        Assert.False(IsBadgeShown());
        // The coins arrive while another tab is open, so the notice has to be right on the way
        // home without a visit to the deck.
        Receive("coin", "amount", 1000);
        Open<MainMenuWindow>(MainMenuTabs.Home);
        Assert.True(IsBadgeShown());
        Assert.Empty(Errors);

        static bool IsBadgeShown() => GameUIManager.Instance.GetInstanceFromType<MainMenuFooterWindow>()!.Owner
            .GetComponentsInChildren<Graphic>().Any(graphic => graphic.Owner.Name == "deck-notice");
    }

    [Fact]
    public void WhatIsRefusedOrCannotBeHadIsExplained()
    {
        Open<DeckWindow>(MainMenuTabs.Deck);
        var former = Squad.ToArray();
        var decks = GameInstaller.ResolveDependency<DeckManager>();
        // Puts a footballer into the deck on this device. The change goes to the server when the
        // tab is left, and its refusal must bring a popup and the former line-up.
        decks.SubstituteFootballer(0, FootballersManager.Instance!.AllFootballers.GetFootballerByProductName("marlo")!.Id, 0);
        Open<MainMenuWindow>(MainMenuTabs.Home);
        Confirm();
        Open<DeckWindow>(MainMenuTabs.Deck);
        Assert.Equal(former, Squad);

        Open<MainMenuWindow>(MainMenuTabs.Home);
        // With the decks forgotten and the connection closed, the tab has nothing to show and
        // cannot fetch it.
        decks.Clear();
        GameInstaller.ResolveDependency<DravikComm>().Close();
        // Only presses the tab, since Open would wait for the window that must not appear here.
        Press(MainMenuTabs.Deck);
        Confirm();
        Assert.False(GameUIManager.Instance.IsUIOpen(typeof(DeckWindow)));
        // Another tab still opens, so the failure has not blocked the menu.
        Open<ClubsWindow>(MainMenuTabs.Club);
    }

    [Fact]
    public void AFootballerWhomTheWalletBringsJoinsAtOnce()
    {
        Open<DeckWindow>(MainMenuTabs.Deck);
        var slots = Window.Owner.GetComponentsInChildren<BaseDeckItemHolder>().Count();
        Receive(Newcomer, "level", 1);
        Loop.Step();
        // The first deck counts eleven, and the newcomer makes twelve. His slot changes its kind
        // instead of being added, so the number of slots stays the same.
        Assert.Equal(Twelve, Counted);
        Assert.IsType<DropDownDeckItemHolder>(FindSlot(Newcomer));
        Assert.Equal(slots, Window.Owner.GetComponentsInChildren<BaseDeckItemHolder>().Count());
    }

    private static void Receive(string product, string property, ulong value)
    {
        // Builds the message that the server would send and hands it over as bytes, so it takes
        // the usual way through decoding. The value is the final one and not a difference: 1000
        // coins means that he then has 1000.
        var gift = new WalletUpdate { WalletProductChanges = { new WalletProductChange { ProductId = product, Changes = { new ProductPropertyChange { PropertyId = property, FinalValue = value } } } } };
        ((IWyxServiceRemoteBackend)GameInstaller.ResolveDependency<IWyxServiceBackend>()).ReceiveMessage(0, new FromServer { WalletUpdate = gift }.ToByteArray(), null);
    }

    /// <summary>
    /// Fails if the footballer is shown nowhere or twice, so it also guards against a card that
    /// appears both in the deck and in the collection.
    /// </summary>
    private BaseDeckItemHolder FindSlot(string footballer) =>
        Window.Owner.GetComponentsInChildren<BaseDeckItemHolder>().Single(slot => slot.CardView.FootballerData.Footballer.ProductName == footballer);

    /// <summary>
    /// Works for cards with a menu only, as the cast shows. The pause after the tap lets the menu
    /// open before its button is clicked.
    /// </summary>
    private void Choose(BaseDeckItemHolder slot, DeckDropDownActions action)
    {
        Tap(slot);
        Loop.RunUntil(() => false, limit: 0.5);
        ((DropDownDeckItemHolder)slot).DeckItemDropDown.GetButtonForAction(action)!.GetComponent<Button>()!.Click();
        Loop.RunUntil(() => false, limit: 0.5);
    }

    /// <summary>
    /// Clicks the button directly, so a card is reached even if it is scrolled out of view.
    /// </summary>
    private void Tap(BaseDeckItemHolder slot)
    {
        slot.GetComponent<Button>()!.Click();
        Loop.RunUntil(() => false, limit: 0.5);
    }

    /// <summary>
    /// T names the window that the tab should bring up. The half second afterwards lets it come to
    /// rest before anything in it is touched.
    /// </summary>
    private void Open<T>(string tab)
    {
        Press(tab);
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(T)), limit: 30, realTime: true), $"{typeof(T).Name} did not open.");
        Loop.RunUntil(() => false, limit: 0.5);
    }

    private void Press(string tab) => Loop.Scenes.FindAll<Button>().Single(button => button.Owner.Name == tab).Click();

    private void Confirm()
    {
        // Waits for the popup, closes it with its first button and makes sure that it has gone, so
        // that a later call cannot mistake it for a new one.
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(GenericPopup)), limit: 30, realTime: true), "No popup tells the player.");
        Loop.RunUntil(() => false, limit: 1);
        GameUIManager.Instance.GetInstanceFromTypeOnLayer<GenericPopup>(GameUILayers.Popup)!.Owner.GetComponentInChildren<Button>()!.Click();
        Assert.True(Loop.RunUntil(() => !GameUIManager.Instance.IsUIOpen(typeof(GenericPopup)), limit: 5));
    }
}
