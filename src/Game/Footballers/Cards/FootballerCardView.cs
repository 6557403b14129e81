using Engine;

namespace Game.Footballers;

/// <summary>The card of a field player.</summary>
public sealed class FootballerCardView : BaseFootballerCardView
{
    /// <summary>Marks a card of the hand that merges with a footballer on the pitch.</summary>
    public void SetMergeable(bool mergeable) { }
}
