using Engine;

namespace Game.Footballers;

/// <summary>A slot of the deck screen, with the card that lies in it.</summary>
public interface IDeckItemHolder
{
    /// <summary>Stays with the slot when cards change places. In the deck it is the footballer's position there.</summary>
    int Index { get; }

    BaseFootballerCardView CardView { get; }

    /// <summary>Part of the player's deck, not of his collection.</summary>
    bool IsFromDeck { get; }

    Transform Transform { get; }

    /// <summary>Takes another slot's card, which flies here. Its own belongs to whoever takes it.</summary>
    void Swap(BaseFootballerCardView cardView);
}
