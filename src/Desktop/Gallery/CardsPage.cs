/*
 * Shows single cards in special states under looks, and a slot for each footballer under
 * collection. OnCreated prepares the window manager, the wallet and the taps; OnStarted then
 * starts FillAsync, which waits for the configuration, fills the wallet and builds the cards. A
 * tap reaches Choose, which remembers the holder in chosen and opens its menu. From there ShowInfo
 * opens the window whose upgrade writes to the wallet and redraws both card and window.
 */
using Engine;
using Foundation.Config;
using Foundation.Economy;
using Foundation.Ui;
using Game.Footballers;

namespace Desktop;

/// <summary>The cards of all footballers, as a player with some luck would have them, and every look that a card can have. Their menus work.</summary>
public sealed class CardsPage : Component
{
    private const int OwnedOfFour = 3;

    [Serialized] private SceneObject looks = null!, collection = null!;
    [Serialized] private Template slot = null!, lockedSlot = null!;

    private readonly EventDispatch<IDeckItemHolder> taps = new();
    private readonly TouchBeginInputManager touches = new();
    private GalleryWallet wallet = null!;
    private GameUIManager manager = null!;
    private IDeckItemHolder? chosen;

    private static FootballerCardFactory Factory => GameplayDeckManager.Instance!.CardFactory;

    private static List<Footballer> Footballers => FootballersManager.Instance!.AllFootballers.Values;

    protected override void OnCreated()
    {
        manager = GalleryWindows.CreateManager();
        // The constructor sets up ConfigurationService and the static wallet, so it has to run
        // before FillAsync preloads the tables.
        wallet = new GalleryWallet();
        // Closes the menu but leaves chosen set, because ShowInfo still reads the card from it.
        touches.OnTouchBegin += () => (chosen as IDeckDropDown)?.SetDropDownActive(false);
        taps.Subscribe(Choose);
    }

    protected override void OnStarted()
    {
        InputManager.Instance!.RegisterInput(touches);
        FillAsync().Forget();
    }

    protected override void OnDestroyed()
    {
        manager.Owner.Destroy();
        wallet.Dispose();
    }

    private async Task FillAsync()
    {
        await ConfigurationService.PreloadAllAsync();
        // The page can be destroyed during the preload; its wallet is disposed by then.
        if (!this.Exists()) return;
        // Comes before the slots, since AddSlot picks its template by ownership and would
        // otherwise meet an empty wallet.
        wallet.Contents.Update([wallet.Held("coin", "amount", 5000), .. Footballers.SelectMany(Luck)], out _);

        Add("hadrik");
        Add("suvi");
        Add("jabari").SetUpgradeVisualsActive(true);
        Add("marlo");
        Add("zuri").SetSwapAnimationActive(true);
        Add("samir").SetDarkOverlayActive(true);
        AddLockable("tunde").SetLockIcon(isLocked: true);
        AddLockable("yumi").SetLockIcon(isLocked: false);
        var opening = AddLockable("borz");
        opening.SetLockIcon(isLocked: true);
        for (var i = 0; i < Footballers.Count; i++) AddSlot(i, Footballers[i]);
        await Wait.Seconds(2);
        // Checked again after the wait, as the page and its cards may be gone by now.
        if (opening.Exists()) opening.TriggerUnlockAnimation();
    }

    private void AddSlot(int index, Footballer footballer)
    {
        var holder = (footballer.IsOwned() ? slot : lockedSlot).Copy<BaseDeckItemHolder>(collection);
        var card = Factory.GetDeckCardOf(holder.Owner, FootballerInfoFactory.CreateFootballerInfo(footballer.Id));
        holder.Initialize(index, card, index % 2 == 0, taps);
        (holder as IDeckDropDown)?.Initialize(_ => ShowInfo());
        card.SetUpgradeVisualsActive(footballer.IsOwned() && footballer.IsUpgradeAvailable());
    }

    private void Choose(IDeckItemHolder holder)
    {
        chosen = holder;
        (holder as IDeckDropDown)?.SetDropDownActive(true);
    }

    private void ShowInfo()
    {
        // Taken once at opening, so the window stays with this card even if another one is chosen
        // later.
        var card = chosen!.CardView;
        FootballerInfoWindow? window = null;
        // The window is stored before SetupAsync receives the Upgrade callback, so Upgrade can
        // rely on it.
        manager.EnterAsyncWithParameters<FootballerInfoWindow>(opened => (window = opened).SetupAsync(Data())).Forget();

        // Builds new data at each call, which is how the window gets to show the new state after
        // an upgrade. Upgrade is handed over again each time, so several can follow one another.
        FootballerInfoWindowData Data() => FootballerInfoWindowData.Of(card.FootballerData, () => manager.ExitAsync<FootballerInfoWindow>().Forget(), Upgrade);

        void Upgrade()
        {
            var footballer = card.FootballerData.Footballer;
            // The whole list is evaluated before Update writes any of it, so cost and required
            // cards are those of the level being left. With 5000 coins and a cost of 200, 4800
            // remain.
            wallet.Contents.Update([wallet.Held("coin", "amount", WyxHelper.GetProductAmountInWallet("coin") - footballer.Cost),
                wallet.Held(footballer.ProductName, "cards", footballer.CurrentCardAmount - footballer.RequiredCardAmount), wallet.Held(footballer.ProductName, "level", footballer.GetLevelFromWallet() + 1)], out _);
            card.RefreshView();
            window!.UpdateInfo(Data());
        }
    }

    private BaseFootballerCardView Add(string name) => Factory.GetDeckCardOf(looks, Data(name));

    private LockableFootballerCardView AddLockable(string name) => (LockableFootballerCardView)Factory.GetSimpleCardOf(looks, Data(name));

    private static FootballerData Data(string name) =>
        FootballerInfoFactory.CreateFootballerInfo(FootballersManager.Instance!.AllFootballers.GetFootballerByProductName(name)!.Id);

    private IEnumerable<IProductPropertyValue> Luck(Footballer footballer)
    {
        // Derived from the id, so the luck is the same in each run. Ids 3, 7 and 11 get no
        // entries; id 6 gets level 9 (30 % 11 + 1) and 2 cards (42 % 40). Levels range from 1 to
        // 11, cards from 0 to 39.
        var i = footballer.Id;
        if (i % 4 >= OwnedOfFour) return [];
        return [wallet.Held(footballer.ProductName, "level", i * 5 % 11 + 1), wallet.Held(footballer.ProductName, "cards", i * 7 % 40)];
    }
}
