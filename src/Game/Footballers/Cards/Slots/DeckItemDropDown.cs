using System.Collections;
using System.Numerics;
using Engine;

namespace Game.Footballers;

/// <summary>The menu of a card: what can be done with the footballer.</summary>
public sealed class DeckItemDropDown : Component
{
    /// <summary>Units between the card and its menu: room for the tail.</summary>
    private const float Gap = 26;

    private const float SideMargin = 12;

    [Serialized] private SceneObject dropDownParent = null!;
    [Serialized] private RectTransform tail = null!;
    [Serialized] private AnimationSequencer entryAnimation = null!, exitAnimation = null!;
    [Serialized] private DeckDropDownButton[] buttons = [];

    private Action<bool> onShown = null!;
    private bool isActive, isClosing;
    private double opened;

    /// <summary>On the card, whose first click has opened the menu.</summary>
    private bool IsDoubleClick => Time.RealNow - opened < EventSystem.DoubleClickSeconds && RectTransform.Covers(new Vector3(Screen.ToStage(GameLoop.Current.Input.Pointer), 0));

    /// <param name="onSelect">Told what the player has chosen.</param>
    /// <param name="onShown">Told when the menu opens and when it has closed.</param>
    public void Initialize(Action<DeckDropDownActions> onSelect, Action<bool> onShown)
    {
        this.onShown = onShown;
        foreach (var button in buttons) button.Initialize(onSelect);
    }

    public bool ShouldActive(bool active) => active != isActive;

    /// <summary>Until it has closed, a menu cannot be opened again: a tap on its card closes it.</summary>
    public void SetDropDownActive(bool active)
    {
        if (!ShouldActive(active)) return;
        if (active) Entry();
        else if (!isClosing && !IsDoubleClick) StartRoutine(Exit());
    }

    public void SetButtonActiveByAction(DeckDropDownActions action, bool active)
    {
        foreach (var button in buttons)
            if (button.DropDownAction == action) button.SetActive(active);
    }

    public DeckDropDownButton? GetButtonForAction(DeckDropDownActions action) => Array.Find(buttons, button => button.DropDownAction == action);

    private void Entry()
    {
        isActive = true;
        opened = Time.RealNow;
        onShown(true);
        dropDownParent.SetActive(true);
        Place((RectTransform)dropDownParent.Transform);
        entryAnimation.Play();
    }

    /// <summary>Below the card or, without room there, above it; never beyond the sides of what is seen.</summary>
    private void Place(RectTransform menu)
    {
        var card = RectTransform.Rect;
        var view = Owner.GetComponentInParent<ScrollView>()?.View ?? Owner.GetComponentInParent<Canvas>()!.RectTransform;
        var (lowest, highest) = (Local(view.Rect.Min), Local(view.Rect.Max));
        var isAbove = card.Y - Gap - menu.Size.Y < lowest.Y && card.Top + Gap + menu.Size.Y <= highest.Y;
        var edge = isAbove ? card.Top + Gap : card.Y - Gap;
        menu.Pivot = new Vector2(0.5f, isAbove ? 0 : 1);
        menu.LocalPosition = new Vector3(Math.Clamp(card.Center.X, lowest.X + menu.Size.X / 2 + SideMargin, Math.Max(lowest.X, highest.X) - menu.Size.X / 2 - SideMargin), edge, 0);
        tail.LocalPosition = new Vector3(card.Center.X - menu.LocalPosition.X, 0, 0);
        tail.LocalScale = new Vector3(1, isAbove ? -1 : 1, 1);

        Vector3 Local(Vector2 point) => RectTransform.ToLocal(view.ToWorld(new Vector3(point, 0)));
    }

    private IEnumerator Exit()
    {
        isClosing = true;
        // The touch that closes it may have begun on one of its buttons, which still wait for the click.
        while (GameLoop.Current.Input.PointerHeld && EventSystem.Current?.Selected?.IsBelow(Owner) == true) yield return null;
        exitAnimation.Play();
        while (exitAnimation.IsPlaying || GameLoop.Current.Input.PointerHeld) yield return null;
        dropDownParent.SetActive(false);
        onShown(false);
        isActive = isClosing = false;
    }
}
