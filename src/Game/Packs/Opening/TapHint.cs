using Engine;
using Foundation.Config;

namespace Game.Packs;

/// <summary>For those who wait: a touch leads on, and so many cards are left.</summary>
public sealed class TapHint : Component
{
    [Serialized] private SceneObject cardsLeft = null!;
    [Serialized] private Label cardsLeftText = null!;

    /// <param name="isShown">May the player go on?</param>
    /// <param name="cards">0: nothing is said of them.</param>
    public void Show(bool isShown, int cards)
    {
        Owner.SetActive(isShown);
        cardsLeft.SetActive(cards > 0);
        cardsLeftText.Text = cards == 1 ? LocalizationService.GetLocalizedText("pack_card_left") : LocalizationService.Format("pack_cards_left", cards);
    }
}
