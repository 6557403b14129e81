using Engine;
using Foundation.Config;
using Foundation.Ui.Audio;

namespace Game.Footballers;

// A card has been chosen and waits for another one.
public sealed partial class DeckWindow
{
    /// <summary>Before the footer, which is no way out of a choice.</summary>
    private const int InFront = 60;

    [Serialized] private SceneObject swapBar = null!;
    [Serialized] private Label swapQuestion = null!;
    [Serialized] private Button swapExitButton = null!;
    [Serialized] private CardSelectionOverlayView cardSelectionOverlayView = null!;

    /// <summary>Null while no card waits for another one.</summary>
    public Button? ChoiceExitButton => swapBar.ActiveSelf ? swapExitButton : cardSelectionOverlayView.ShownBackButton;

    private IEnumerable<BaseDeckItemHolder> OwnedHolders => equippedCardsHolders.Concat(inYourDeckCardsHolders);

    /// <summary>The back key ends a choice, or closes a card's menu, before it leads home.</summary>
    public override bool TryCustomBackButtonBehaviour()
    {
        if (ChoiceExitButton is { } exit)
        {
            exit.Click();
            return true;
        }
        if (OwnedHolders.OfType<DropDownDeckItemHolder>().FirstOrDefault(holder => holder.IsMenuOpen) is not { } open) return false;
        open.SetDropDownActive(false);
        return true;
    }

    public void EnableSwapMode(IDeckItemHolder selected)
    {
        swapQuestion.Text = LocalizationService.Format("deck_swap", selected.CardView.ViewData.FootballerName);
        swapBar.SetActive(true);
        EnableSwapAnimation(selected);
        Canvas.SortingOrder += InFront;
    }

    public void DisableSwapMode()
    {
        swapBar.SetActive(false);
        DisableSwapAnimation();
        Canvas.SortingOrder -= InFront;
    }

    public void InitializeEquipOverlay(Action onBackCallback) => cardSelectionOverlayView.Initialize(onBackCallback);

    public void ActiveEquipOverlay(bool enable, IDeckItemHolder? selected = null)
    {
        if (enable)
        {
            cardSelectionOverlayView.SetActive(selected!);
            EnableSwapAnimation(selected!);
            Canvas.SortingOrder += InFront;
        }
        else
        {
            cardSelectionOverlayView.SetInactive();
            DisableSwapAnimation();
            Canvas.SortingOrder -= InFront;
        }
    }

    /// <summary>Both cards cross to the other's slot; the slots stay what they are.</summary>
    public void SwapCards(IDeckItemHolder firstHolder, IDeckItemHolder secondHolder)
    {
        AudioEvents.cardsflipevent.Trigger(1, 0);
        var first = firstHolder.CardView;
        firstHolder.Swap(secondHolder.CardView);
        secondHolder.Swap(first);
    }

    /// <summary>Marks who may change places with the chosen one, and darkens the others.</summary>
    private void EnableSwapAnimation(IDeckItemHolder selected)
    {
        foreach (var holder in OwnedHolders)
        {
            if (holder == selected)
            {
                (holder as DropDownDeckItemHolder)?.SetChosen(true);
                continue;
            }
            var isCandidate = holder.CardView.FootballerData.Footballer is GoalKeeper == selected.CardView.FootballerData.Footballer is GoalKeeper;
            holder.CardView.SetSwapAnimationActive(isCandidate);
            holder.CardView.SetDarkOverlayActive(!isCandidate);
        }
    }

    private void DisableSwapAnimation()
    {
        foreach (var holder in OwnedHolders)
        {
            (holder as DropDownDeckItemHolder)?.SetChosen(false);
            holder.CardView.SetSwapAnimationActive(false);
            holder.CardView.SetDarkOverlayActive(false);
        }
    }
}
