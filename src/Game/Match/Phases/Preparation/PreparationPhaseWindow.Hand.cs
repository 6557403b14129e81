using Engine;
using Engine.Container;
using Foundation.Analytics;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Show;

namespace Game.Match.Phases;

/// <summary>The cards of the hand, and the place where footballers are sold.</summary>
public sealed partial class PreparationPhaseWindow
{
    private static readonly int SellDroppingHashId = Animator.Hash("GameplayUI_SellDropping"), SellActivateHashId = Animator.Hash("GameplayUI_SellActivate");
    private static readonly int SellDroppedHashId = Animator.Hash("GameplayUI_SellDropped"), SellExitHashId = Animator.Hash("GameplayUI_SellExit");

    [Serialized] private Label sellAreaRefundText = null!;

    /// <summary>From the sale to the energy.</summary>
    [Serialized] private FlyingEnergy flyingCurrencyAnimator = null!;

    [Inject] private readonly ZelmoraInputManager inputManager = null!;

    private int sellCardValue, shownSaleState;

    /// <summary>One for each card in the hand, from left to right.</summary>
    private List<FootballerCardView> cardViews = [];

    /// <summary>Shows the player's hand as it is now. Cards that stay keep their views: one of them may be on the pointer.</summary>
    public void SetHand()
    {
        var hand = Player.GetCardsInHand();
        var kept = hand.ToDictionary(slot => slot.Key, slot => cardViews.Find(view => IsShownIn(view, slot.Key, slot.Value)));
        foreach (var view in cardViews)
            if (view.Exists() && !kept.ContainsValue(view)) view.Owner.Destroy();
        var missing = hand.Where(slot => kept[slot.Key] is null).ToArray();
        var added = GameplayDeckManager.Instance!.CardFactory.GetGameplayCardsOf(
            [.. missing.Select(slot => new FootballerCardFactoryData(SlotController.GetCardRootInSlot(slot.Key), slot.Value))]);
        for (var i = 0; i < missing.Length; i++) kept[missing[i].Key] = added[i];
        cardViews = [.. hand.Keys.Select(slot => kept[slot]!)];
        CheckIfCardsAreMergeable();
        CheckIfCardsArePlaceable();
    }

    /// <param name="index">Counts the filled places only.</param>
    public FootballerCardView GetCardView(int index) => cardViews[index];

    private bool IsShownIn(FootballerCardView view, int slot, FootballerData card) =>
        view.Exists() && view.FootballerData == card && view.Owner.Parent == SlotController.GetCardRootInSlot(slot);

    private void CheckIfCardsAreMergeable()
    {
        var hand = Player.GetCardsInHand();
        foreach (var (slot, card) in hand)
        {
            if (cardViews.Find(view => view.FootballerData == card) is { } view)
                view.SetMergeable(inputManager.MergeInputHandler.TryGetNodeWithMergeableFootballer(card.Footballer, Player.IsActualLocalPlayer) is not null);
            else CrashReports.Reporter.LogLine($"[PreparationPhaseWindow] CardView not found for footballer: {card.Footballer.Id} ({slot + 1}/{hand.Count})");
        }
    }

    private void CheckIfCardsArePlaceable()
    {
        foreach (var card in cardViews)
            if (card.Exists()) card.CheckIfPlaceable();
    }

    private void OnFootballerDragged(bool isOverSale, int refund)
    {
        sellCardValue = refund;
        PlaySale(isOverSale ? SellDroppingHashId : SellActivateHashId);
        sellAreaRefundText.Text = $"+{Number(refund)}";
    }

    private void OnFootballerDragEnded(bool isOverSale)
    {
        PlaySale(isOverSale ? SellDroppedHashId : SellExitHashId);
        if (isOverSale && sellCardValue > 0) flyingCurrencyAnimator.Play(sellCardValue, CountEnergy);
    }

    /// <summary>The time is up while somebody is still held.</summary>
    private void EndSale()
    {
        if (shownSaleState == SellDroppingHashId || shownSaleState == SellActivateHashId) PlaySale(SellExitHashId);
    }

    /// <summary>It is told each frame, but moves only when something changes.</summary>
    private void PlaySale(int state)
    {
        if (state == shownSaleState) return;
        shownSaleState = state;
        animator.Play(state);
    }
}
