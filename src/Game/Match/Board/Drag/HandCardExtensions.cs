using Game.Footballers;
using Game.Match.Modes;
using Game.Match.Show;

namespace Game.Match.Board;

/// <summary>What a footballer's card can do only in a match.</summary>
public static class HandCardExtensions
{
    extension(FootballerCardView card)
    {
        /// <summary>Null for a card that is not in a hand.</summary>
        public DraggableCard? DraggableCardView => card.GetComponent<DraggableCard>();

        public bool CanAfford() => EnergyManager.Instance!.CanAfford((int)card.ViewData.EnergyCost);

        /// <summary>Darkens a card that cannot be paid, or has to stay for now.</summary>
        public void CheckIfPlaceable()
        {
            var canAfford = card.CanAfford();
            card.SetDarkOverlayActive(!canAfford || card.DraggableCardView is { CanDrag: false });
            card.GetComponent<HandCard>()?.SetAffordable(canAfford);
        }
    }
}
