using Game.Footballers;
using Game.Shop;

namespace Game.App;

/// <summary>
/// The menu's tabs, from left to right: the name of the button in the footer, what footer and swipe call, and how the state learns
/// from which side it comes. A button without a row cannot be pressed.
/// </summary>
public static class MainMenuTabs
{
    public const string Shop = "Shop", Deck = "Deck", Home = "Match", Club = "Club", Events = "Event";

    public static readonly IReadOnlyList<MainMenuTab> Rows =
    [
        MainMenuTab.Of<MainMenuShopSubState>(Shop, data => data.OnShopCallback?.Invoke(null), (shop, animation, section) => shop.Initialize(animation, section)),
        MainMenuTab.Of<MainMenuDeckSubState>(Deck, data => data.OnDeckCallback?.Invoke(), (deck, animation, _) => deck.Initialize(0, animation, new DeckSubStateEnterUIDelegate())),
        MainMenuTab.Of<MainMenuInitialSubState>(Home, data => data.OnMainMenuCallback?.Invoke(), (home, animation, _) => home.Initialize(animation)),
        MainMenuTab.Of<MainMenuClubsSubState>(Club, data => data.OnClubsCallback?.Invoke(), (clubs, animation, _) => clubs.Initialize(animation)),
        MainMenuTab.Of<MainMenuEventsSubState>(Events, data => data.OnEventsCallback?.Invoke(), (events, animation, _) => events.Initialize(animation)),
    ];

    /// <summary>Null for a tab that has no screen yet.</summary>
    public static MainMenuTab? Find(string name) => Rows.FirstOrDefault(tab => tab.Name == name);

    internal static MainMenuTab ByState(Type state) => Rows.First(tab => tab.State == state);

    internal static int IndexOf(Type state) => Rows.TakeWhile(tab => tab.State != state).Count();
}
