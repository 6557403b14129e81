/*
 * Shows a second card built from the chosen slot's data, while the slot keeps its own. The object
 * stays active until the exit animation has ended, and up to then ShownBackButton still returns
 * the button.
 */
using Engine;
using Foundation.Config;

namespace Game.Footballers;

/// <summary>Lies over the collection and holds up the card that comes into the deck.</summary>
public sealed class CardSelectionOverlayView : Component
{
    [Serialized] private SceneObject parent = null!, deckItemParent = null!;
    [Serialized] private Label question = null!;
    [Serialized] private AnimationSequencer enterAnimation = null!, exitAnimation = null!;
    [Serialized] private Button backButton = null!;

    private BaseFootballerCardView? cardView;

    public Button? ShownBackButton => parent.ActiveSelf ? backButton : null;

    public void Initialize(Action? onBackCallback)
    {
        // DeckEquipState calls this on each entry; without the clearing, one click would run the
        // earlier callbacks too.
        backButton.RemoveAllListeners();
        backButton.Clicked += onBackCallback;
    }

    public void SetActive(IDeckItemHolder deckItemHolder)
    {
        // The former card may still be here, as SetInactive removes it only when its animation
        // ends.
        RemoveCard();
        cardView = GameplayDeckManager.Instance!.CardFactory.GetDeckCardOf(deckItemParent, deckItemHolder.CardView.FootballerData);
        question.Text = LocalizationService.Format("deck_equip", cardView.ViewData.FootballerName);
        parent.SetActive(true);
        enterAnimation.Play();
    }

    public void SetInactive() => exitAnimation.Play(() =>
    {
        RemoveCard();
        parent.SetActive(false);
    });

    private void RemoveCard()
    {
        cardView?.Owner.Destroy();
        cardView = null;
    }
}
