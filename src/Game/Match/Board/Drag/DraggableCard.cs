using Engine;
using Foundation.Ui;
using Game.Match.Modes;
using Game.Match.Show;

namespace Game.Match.Board;

/// <summary>Lets a card of the hand follow the pointer. Over the pitch it hides: there the match shows its footballer.</summary>
[Requires(typeof(HandCard))]
public sealed class DraggableCard : Component, IPointerDownHandler, IPointerDragHandler, IPointerEndDragHandler, IPointerUpHandler
{
    [Serialized] private AnimationSequencer? pulseEffectAnimationSequenceController;
    [Serialized] private RadialScaleFromPressPosition scaleFromPressPosition = null!;

    private float energyCost;
    private HandCard card = null!;

    /// <summary>False once the card has been played.</summary>
    public bool CanDrag { get; private set; } = true;

    public bool IsDragging { get; private set; }

    public void OnPointerDown(PointerEvent e)
    {
        if (InputManager.Instance is not { InputEnabled: true } || !CanDrag) return;
        if (!EnergyManager.Instance!.CanAfford((int)energyCost))
        {
            card.Refuse();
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

    public void OnPointerUp(PointerEvent e) => scaleFromPressPosition.Release();

    public void OnPointerEndDrag(PointerEvent e) => ResetCardPosition();

    /// <summary>The match gives the card back to the hand.</summary>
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
    public void EnableDrag()
    {
        CanDrag = true;
        card.Alpha = 1;
        card.Release();
    }

    public void SetEnergyCost(float cost) => energyCost = cost;

    public void DoPulseEffect() => pulseEffectAnimationSequenceController?.Play();

    protected override void OnCreated() => card = GetComponent<HandCard>()!;
}
