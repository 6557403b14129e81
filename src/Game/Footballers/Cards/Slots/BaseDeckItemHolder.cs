/*
 * A slot that holds one footballer card and reports clicks on itself. Initialize fills it and sets
 * the look by ownership; Swap later puts in another card, lets it fly into place and calls
 * InternalSwap, where deriving slots catch up. Index and IsFromDeck stay with the slot through a
 * swap.
 */
using System.Numerics;
using Engine;
using Foundation.Ui;

namespace Game.Footballers;

public class BaseDeckItemHolder : Component, IDeckItemHolder
{
    private const float SwapSeconds = 0.26f, SwapArc = 60;

    [Serialized] private CanvasGroupActiveBehaviour canvasGroupActiveBehaviour = null!;
    [Serialized] private RectTransform parentToInstantiateCard = null!;

    private EventDispatch<IDeckItemHolder>? onHolderClickCallback;

    public int Index { get; private set; }
    public BaseFootballerCardView CardView { get; private set; } = null!;
    public bool IsFromDeck { get; private set; }

    /// <summary>A footballer whom the player does not have is shown dimmed and cannot be tapped.</summary>
    public void Initialize(int index, BaseFootballerCardView cardView, bool isFromDeck, EventDispatch<IDeckItemHolder> dispatcher)
    {
        (Index, CardView, IsFromDeck, onHolderClickCallback) = (index, cardView, isFromDeck, dispatcher);
        var isOwned = cardView.FootballerData.Footballer.IsOwned();
        canvasGroupActiveBehaviour.SetActive(isOwned);
        cardView.SetDarkOverlayActive(!isOwned);
        cardView.Owner.SetParent(parentToInstantiateCard.Owner, keepWorldPlacement: false);
    }

    public void Swap(BaseFootballerCardView cardView)
    {
        // Set before InternalSwap, whose overrides read the new card from here.
        CardView = cardView;
        // The card keeps its place in the world under the new parent, which gives FlyHome a
        // distance to cover.
        cardView.Owner.SetParent(parentToInstantiateCard.Owner);
        FlyHome(cardView.RectTransform);
        InternalSwap();
    }

    /// <summary>The slot shows another footballer now.</summary>
    protected virtual void InternalSwap() { }

    /// <summary>
    /// The callback is looked up at the click, so Initialize may come after this; until then a
    /// click does nothing.
    /// </summary>
    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () => onHolderClickCallback?.Dispatch(this);

    private static void FlyHome(RectTransform card)
    {
        var (from, size) = (card.LocalPosition, card.LocalScale);
        Tween.To(() => 0f, Move, 1, SwapSeconds).SetTarget(card).SetEase(Ease.InOutCubic);

        void Move(float part)
        {
            // The sine is 0 at both ends and 1 halfway, so at part 0.5 the card is 60 units above
            // the straight line.
            card.LocalPosition = Vector3.Lerp(from, Vector3.Zero, part) + new Vector3(0, SwapArc * MathF.Sin(part * MathF.PI), 0);
            card.LocalScale = Vector3.Lerp(size, Vector3.One, part);
        }
    }
}

/// <summary>The slot of a footballer whom the player does not have.</summary>
public sealed class LockedDeckItemHolder : BaseDeckItemHolder;
