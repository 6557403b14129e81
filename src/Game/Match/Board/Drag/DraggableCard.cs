using Engine;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Footballers;
using Game.Match.Modes;
using Game.Match.Show;

namespace Game.Match.Board;

/// <summary>Lets a card of the hand follow the pointer. Over the pitch it hides: there the match shows its footballer.</summary>
[Requires(typeof(HandCard))]
public sealed class DraggableCard : Component, IPointerHoverHandler, IPointerDownHandler, IPointerDragHandler, IPointerClickHandler, IPointerUpHandler
{
    [Serialized] private AnimationSequencer? pulseEffectAnimationSequenceController;
    [Serialized] private RadialScaleFromPressPosition scaleFromPressPosition = null!;

    private HandCard card = null!;

    /// <summary>False once the card has been played, or when it is not its turn.</summary>
    public bool CanDrag { get; set; } = true;

    public bool IsDragging { get; private set; }

    /// <summary>Who is ready keeps his hand as it is.</summary>
    private bool CanTake => CanDrag && PlayerRoundStateManager.Instance is not { PlayerRoundStateHandler.LocalPlayerRoundState.IsReady: true };

    public void OnPointerEnter(PointerEvent e) => card.Hover(CanTake);

    public void OnPointerExit(PointerEvent e) => card.Hover(false);

    public void OnPointerDown(PointerEvent e)
    {
        if (InputManager.Instance is not { InputEnabled: true } || !CanTake) return;
        if (!GetComponent<FootballerCardView>()!.CanAfford())
        {
            card.Refuse();
            AudioEvents.cardtapevent.Trigger(1, 0);
            HandArea.Window?.ShowMissingEnergy();
            return;
        }
        IsDragging = true;
        card.Carry(e.Position);
    }

    public void OnPointerDrag(PointerEvent e)
    {
        if (!IsDragging) return;
        scaleFromPressPosition.OnDrag(Screen.ToStage(e.PressPosition), Screen.ToStage(e.Position));
        card.Carry(e.Position);
        card.Alpha = HandArea.IsUnderPointer ? 1 : 0;
    }

    public void OnPointerUp(PointerEvent e)
    {
        scaleFromPressPosition.Release();
        ResetCardPosition();
    }

    /// <summary>Without it a card that begins to move would be let go.</summary>
    public void OnPointerClick(PointerEvent e) { }

    /// <summary>The card flies back to the hand.</summary>
    public void ResetCardPosition()
    {
        if (!IsDragging) return;
        IsDragging = false;
        card.Alpha = 1;
        card.Release();
    }

    /// <summary>Its placement is on the way to the server.</summary>
    public void DisableDrag() => (CanDrag, IsDragging) = (false, false);

    /// <summary>The server has refused it: the card can be played again.</summary>
    public void EnableDrag() => (CanDrag, card.Alpha) = (true, 1);

    /// <summary>Its footballer stands on the pitch instead.</summary>
    public void Hide() => card.Alpha = 0;

    public void DoPulseEffect() => pulseEffectAnimationSequenceController?.Play();

    protected override void OnCreated() => card = GetComponent<HandCard>()!;
}
