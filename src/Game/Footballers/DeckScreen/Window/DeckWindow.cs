/*
 * Builds the slots and cards of the deck screen and keeps them in step with the wallet. Setup
 * fills three lists, of equipped, other owned and locked slots, from which the collection count is
 * worked out. Slots are handed the dispatcher of DeckWindowData, to which the screen's states
 * subscribe, and DeckSelection calls SwapCards once a change has been accepted. Setup must run
 * before the rest and only once, since it adds to the lists and handlers without clearing them.
 */
using Engine;
using Foundation.Config;
using Foundation.Economy;
using Game.Tabs;

namespace Game.Footballers;

/// <summary>The deck in the order in which it stands on the pitch, and the collection below it. Rules are not its business.</summary>
public sealed partial class DeckWindow : SlidingWindow
{
    private const int CardsForFirstRow = 3, CardsForSecondRow = 3;

    [Serialized] private SceneObject playerDeckFirstLineParent = null!, playerSecondLineParent = null!, playerThirdLineParent = null!, goalKeeperParent = null!;
    [Serialized] private SceneObject allCardParent = null!, cardNotFoundParent = null!;
    [Serialized] private Template baseDeckEquippedItemHolderTemplate = null!, emptyItemHolderTemplate = null!;
    [Serialized] private Template baseDeckCollectionHolderTemplate = null!, baseDeckLockedItemHolderTemplate = null!;
    [Serialized] private CardCollectionFilters cardCollectionFilters = null!;
    [Serialized] private ScrollView scrollRect = null!;
    [Serialized] private Button levelEditorBackButton = null!;
    [Serialized] private RichTextLocalizedKey title = null!;

    private readonly List<BaseDeckItemHolder> equippedCardsHolders = [];
    private readonly List<BaseDeckItemHolder> inYourDeckCardsHolders = [];
    private readonly List<BaseDeckItemHolder> lockedCardsHolders = [];
    private DeckWindowData deckWindowData = null!;
    /// <summary>
    /// Goes on counting for newcomers too, so no two slots share a number; DeckSelection takes
    /// equal numbers for the same slot.
    /// </summary>
    private int cardIndex;

    /// <summary>The field players in the deck's order, then the goalkeeper.</summary>
    public IReadOnlyList<BaseDeckItemHolder> EquippedCardsHolders => equippedCardsHolders;

    public void Setup(DeckWindowData deckWindowData)
    {
        this.deckWindowData = deckWindowData;
        title.Show(deckWindowData.TitleKey);
        EnterWithAnimation(deckWindowData.EnterAnimationHash);
        // The equipped must come first: their slot numbers then start at 0 and match the positions
        // that DeckSelection passes to DeckManager.
        AddEquippedCards();
        AddCardsInYourDeck();
        AddCardsNotInYourDeck();
        UpdateCollectionCount();
        Wallet.Implementation.OnChanged += OnWalletChanged;
        swapExitButton.Clicked += deckWindowData.OnExitSwapCallback;
        // The callback is looked up at the click, and when there is none the click does nothing.
        levelEditorBackButton.Clicked += () => deckWindowData.BackButtonCallback?.Invoke();
    }

    public void ResetScroll() => scrollRect.VerticalPosition = 1;

    public void ActiveScroll(bool active) => scrollRect.AcceptsInput = active;

    public void ActiveBackButton(bool active) => levelEditorBackButton.Owner.SetActive(active);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The wallet is reached through a static member, so a handler left on it would keep the
        // destroyed window alive and still be called.
        Wallet.Implementation.OnChanged -= OnWalletChanged;
    }

    private void UpdateCollectionCount()
    {
        // With 6 equipped, 4 more owned and 10 locked slots the label reads 10/20. Empty places
        // are in no list and do not count.
        var owned = equippedCardsHolders.Count + inYourDeckCardsHolders.Count;
        cardCollectionFilters.UpdateCollectionCount(owned, owned + lockedCardsHolders.Count);
        cardNotFoundParent.Parent!.SetActive(lockedCardsHolders.Count > 0);
    }

    private void AddEquippedCards()
    {
        var information = deckWindowData.DeckInformation;
        var fieldPlayers = information.PlayerDeck.FindAll(card => card.Footballer is not GoalKeeper);
        // With 7 places and 5 field players, indexes 0 to 4 get cards, while 5 and 6 get empty
        // slots that use up no number. The goalkeeper is then slot 5, right after the last field
        // player.
        for (var i = 0; i < information.TotalFootballersCount; i++)
        {
            var row = GetParentByEquippedIndex(i);
            if (i < fieldPlayers.Count) equippedCardsHolders.Add(WrapInDeckHolder(row, fieldPlayers[i], baseDeckEquippedItemHolderTemplate, isFromDeck: true));
            else emptyItemHolderTemplate.Copy(row);
        }
        // The deck must hold a goalkeeper, or First throws.
        var goalKeeper = information.PlayerDeck.First(card => card.Footballer is GoalKeeper);
        equippedCardsHolders.Add(WrapInDeckHolder(goalKeeperParent, goalKeeper, baseDeckEquippedItemHolderTemplate, isFromDeck: true));
    }

    private void AddCardsInYourDeck()
    {
        foreach (var card in deckWindowData.DeckInformation.CardsInYourDeck)
            inYourDeckCardsHolders.Add(WrapInDeckHolder(allCardParent, card, baseDeckCollectionHolderTemplate));
    }

    private void AddCardsNotInYourDeck()
    {
        foreach (var card in deckWindowData.DeckInformation.CardsNotInYourDeck)
            lockedCardsHolders.Add(WrapInDeckHolder(cardNotFoundParent, card, baseDeckLockedItemHolderTemplate));
    }

    /// <summary>Cards and coins decide together who can be made better, and whoever has come is one of the player's own from now on.</summary>
    private void OnWalletChanged(IWallet wallet, IProductPropertyContainer<IProductPropertyValueChange> changes)
    {
        foreach (var holder in OwnedHolders)
        {
            holder.CardView.RefreshView();
            ShowUpgrade(holder);
        }
        // FindAll returns a list of its own, so slots can be removed from lockedCardsHolders
        // inside the loop.
        foreach (var newcomer in lockedCardsHolders.FindAll(holder => holder.CardView.FootballerData.Footballer.IsOwned()))
        {
            lockedCardsHolders.Remove(newcomer);
            newcomer.Owner.Destroy();
            // Owned cards need another template, so the newcomer gets a new slot and card.
            // WrapInDeckHolder also sets its upgrade marks, which the loop above could not do.
            inYourDeckCardsHolders.Add(WrapInDeckHolder(allCardParent, newcomer.CardView.FootballerData, baseDeckCollectionHolderTemplate));
        }
        UpdateCollectionCount();
    }

    private static void ShowUpgrade(BaseDeckItemHolder holder)
    {
        holder.CardView.SetUpgradeVisualsActive(holder.CardView.FootballerData.Footballer.IsUpgradeAvailable());
        (holder as IDeckDropDown)?.RefreshDropDown();
    }

    /// <summary>
    /// Indexes 0 to 2 go to the first line, 3 to 5 to the second, and 6 and above to the third.
    /// </summary>
    private SceneObject GetParentByEquippedIndex(int index) => index switch
    {
        < CardsForFirstRow => playerDeckFirstLineParent,
        < CardsForFirstRow + CardsForSecondRow => playerSecondLineParent,
        _ => playerThirdLineParent,
    };

    /// <summary>Slots count on from the deck's first footballer, so that in the deck their number is his place there.</summary>
    private BaseDeckItemHolder WrapInDeckHolder(SceneObject container, FootballerData footballer, Template template, bool isFromDeck = false)
    {
        var holder = template.Copy<BaseDeckItemHolder>(container);
        var card = GameplayDeckManager.Instance!.CardFactory.GetDeckCardOf(holder.Owner, footballer);
        holder.Initialize(cardIndex++, card, isFromDeck, deckWindowData.DeckItemHolderCallback);
        (holder as IDeckDropDown)?.Initialize(deckWindowData.OnDropDownSelect);
        if (holder is not LockedDeckItemHolder) ShowUpgrade(holder);
        return holder;
    }
}
