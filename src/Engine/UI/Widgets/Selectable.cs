namespace Engine;

public enum WidgetState { Normal, Highlighted, Pressed, Selected, Disabled }

public enum StateTransition { None, ColorTint, PictureSwap }

/// <summary>The tint of a widget's graphic in each of its states.</summary>
[Serialized]
public sealed class ColorBlock
{
    public Color Normal = Color.White;
    public Color Highlighted = Color.White;
    public Color Pressed = Color.White;
    public Color Selected = Color.White;
    public Color Disabled = Color.White;
    public float Multiplier = 1;

    /// <summary>Seconds, whatever the time scale.</summary>
    public float FadeDuration = 0.06f;

    public Color Of(WidgetState state) => state switch
    {
        WidgetState.Normal => Normal,
        WidgetState.Highlighted => Highlighted,
        WidgetState.Pressed => Pressed,
        WidgetState.Selected => Selected,
        WidgetState.Disabled => Disabled,
        _ => Color.Black,
    };
}

/// <summary>The pictures of a widget's image in the states that have one of their own.</summary>
[Serialized]
public sealed class PictureBlock
{
    public Picture? Highlighted;
    public Picture? Pressed;
    public Picture? Selected;
    public Picture? Disabled;

    public Picture? Of(WidgetState state) => state switch
    {
        WidgetState.Highlighted => Highlighted,
        WidgetState.Pressed => Pressed,
        WidgetState.Selected => Selected,
        WidgetState.Disabled => Disabled,
        _ => null,
    };
}

/// <summary>A widget that the pointer can press: it knows its state and shows it on a graphic.</summary>
public abstract class Selectable : Component, IPointerDownHandler, IPointerUpHandler, IPointerHoverHandler, ISelectionHandler
{
    private bool interactable = true;
    private bool isHovered;
    private bool isPressed;
    private bool isSelected;
    private Picture? ownPicture, swappedPicture;

    /// <summary>False: the widget ignores the pointer and looks disabled.</summary>
    [Serialized]
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            RefreshState();
        }
    }

    /// <summary>Shows the states; without one, the first graphic of the object does.</summary>
    [Serialized] public Graphic? TargetGraphic { get; set; }

    /// <summary>The tint takes in every graphic below the target's object.</summary>
    [Serialized] public bool TintsAllBelow { get; set; }

    [Serialized] public StateTransition Transition { get; set; } = StateTransition.ColorTint;

    [Serialized] public ColorBlock Colors { get; set; } = new();

    [Serialized] public PictureBlock Pictures { get; set; } = new();

    public WidgetState CurrentState { get; private set; }

    /// <summary>Interactable itself and by every canvas group above.</summary>
    public bool IsInteractable => interactable && (Owner.GetComponentInParent<CanvasGroup>()?.TotalInteractable ?? true);

    /// <summary>Raised after the widget has taken on another state, with whether to show it at once.</summary>
    public event Action<WidgetState, bool>? StateChanged;

    public virtual void OnPointerDown(PointerEvent e)
    {
        isPressed = true;
        RefreshState();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isPressed = false;
        RefreshState();
    }

    public void OnPointerEnter(PointerEvent e)
    {
        isHovered = true;
        RefreshState();
    }

    public void OnPointerExit(PointerEvent e)
    {
        isHovered = false;
        RefreshState();
    }

    public virtual void OnSelected()
    {
        isSelected = true;
        RefreshState();
    }

    public virtual void OnUnselected()
    {
        isSelected = false;
        RefreshState();
    }

    /// <summary>The player has turned to something else. A button in what the widget has opened is none: its click is still to come.</summary>
    protected bool IsPlayerOutside(SceneObject opened)
    {
        var selected = EventSystem.Current?.Selected;
        return selected != Owner && selected?.IsBelow(opened) != true;
    }

    /// <summary>Finds out the state anew; canvas groups call it when they change.</summary>
    internal void RefreshState(bool instant = false)
    {
        if (Owner.IsInert) return;
        var state = !IsInteractable ? WidgetState.Disabled
            : isPressed ? WidgetState.Pressed
            : isHovered ? WidgetState.Highlighted
            : isSelected ? WidgetState.Selected
            : WidgetState.Normal;
        if (state == CurrentState && !instant) return;
        CurrentState = state;
        OnStateChanged(state, instant);
        StateChanged.RaiseGuarded(this, state, instant);
    }

    protected internal override void OnActivated() => RefreshState(instant: true);

    protected internal override void OnDeactivated()
    {
        (isHovered, isPressed) = (false, false);
        CurrentState = WidgetState.Normal;
        OnStateCleared();
    }

    /// <summary>Shows the state.</summary>
    protected virtual void OnStateChanged(WidgetState state, bool instant)
    {
        var target = TargetGraphic ?? GetComponent<Graphic>();
        if (!target.Exists()) return;
        if (Transition == StateTransition.ColorTint)
        {
            Tint(target, Colors.Of(state) * Colors.Multiplier, instant ? 0 : Colors.FadeDuration);
        }
        else if (Transition == StateTransition.PictureSwap && target is Image image)
        {
            ShowPicture(image, Pictures.Of(state), instant);
        }
    }

    /// <summary>Takes every trace of a state away at once: the widget is being hidden.</summary>
    protected virtual void OnStateCleared()
    {
        var target = TargetGraphic ?? GetComponent<Graphic>();
        if (!target.Exists()) return;
        if (Transition == StateTransition.ColorTint) Tint(target, Color.White, 0);
        else if (Transition == StateTransition.PictureSwap && target is Image image) ShowPicture(image, null, instant: true);
    }

    /// <param name="ofState">Null: the one that the image has of its own, or was given meanwhile.</param>
    private void ShowPicture(Image image, Picture? ofState, bool instant)
    {
        if (image.Picture != swappedPicture) ownPicture = image.Picture;
        swappedPicture = ofState ?? ownPicture;
        if (instant) image.Picture = swappedPicture;
        else image.Exchange(swappedPicture);
    }

    private void Tint(Graphic target, Color color, float seconds)
    {
        target.CrossFadeColor(color, seconds);
        if (!TintsAllBelow) return;
        foreach (var graphic in target.Owner.GetComponentsInChildren<Graphic>(includeInactive: true))
            if (graphic != target) graphic.CrossFadeColor(color, seconds);
    }
}
