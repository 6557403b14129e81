using Engine;

namespace Game.Footballers;

public class BaseDeckItemHolder : Component, IDeckItemHolder
{
    private EventDispatch<IDeckItemHolder>? onHolderClickCallback;

    public int Index { get; private set; }
    public BaseFootballerCardView CardView { get; private set; } = null!;
    public bool IsFromDeck { get; private set; }

    public void Initialize(int index, BaseFootballerCardView cardView, bool isFromDeck, EventDispatch<IDeckItemHolder> dispatcher)
    {
        (Index, IsFromDeck, onHolderClickCallback) = (index, isFromDeck, dispatcher);
        CardView = cardView;
    }

    public void Swap(Transform parent, BaseFootballerCardView cardView)
    {
        CardView = cardView;
        InternalSwap();
    }

    protected virtual void InternalSwap() { }

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () => onHolderClickCallback?.Dispatch(this);
}

/// <summary>The slot of a footballer whom the player does not have.</summary>
public sealed class LockedDeckItemHolder : BaseDeckItemHolder;
