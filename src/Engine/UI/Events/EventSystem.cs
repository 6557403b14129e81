using System.Numerics;

namespace Engine;

/// <summary>Turns what the pointer does into events of UI objects and knows the selected one.</summary>
public sealed class EventSystem : IFrameSystem
{
    /// <summary>The longest time between two clicks that are one double click. The second is not meant for what the first has opened.</summary>
    public const double DoubleClickSeconds = 0.5;

    private readonly UISystem ui;
    private readonly PointerEvent pointer = new();
    private readonly List<SceneObject> hits = [];
    private readonly List<SceneObject> hovered = [];
    private SceneObject? selected;
    private SceneObject? downTarget;
    private SceneObject? clickTarget;
    private SceneObject? dragTarget;
    private double lastPress = double.NegativeInfinity;

    internal EventSystem(UISystem ui) => this.ui = ui;

    /// <summary>Null when no engine runs.</summary>
    public static EventSystem? Current => GameLoop.IsRunning ? GameLoop.Current.UI.Events : null;

    /// <summary>Raised after another widget, or none, has been selected.</summary>
    public event Action? SelectionChanged;

    /// <summary>False: no object hears of the pointer.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Pixels that a press may move before it becomes a drag.</summary>
    public float DragThreshold { get; set; } = 10;

    /// <summary>The widget that was pressed last; keys go to it.</summary>
    public SceneObject? Selected
    {
        get => selected.Exists() ? selected : selected = null;
        set
        {
            if (selected == value) return;
            var former = selected;
            selected = value;
            Tell<ISelectionHandler>(former, static (h, _) => h.OnUnselected());
            Tell<ISelectionHandler>(value, static (h, _) => h.OnSelected());
            SelectionChanged.RaiseGuarded(this);
        }
    }

    /// <summary>The last press, or the click that came of it, was the second one of a double click.</summary>
    public bool IsDoubleClick { get; private set; }

    /// <summary>Is the pointer over any UI object that takes it?</summary>
    public bool IsPointerOverUI => pointer.Hovered.Exists();

    /// <summary>The objects under a place in the window, foremost first.</summary>
    /// <param name="only">Looks at this canvas alone.</param>
    public void Raycast(Vector2 position, List<SceneObject> results, Canvas? only = null)
    {
        results.Clear();
        ui.CollectHits(position, results, only);
    }

    public void Run()
    {
        var input = GameLoop.Current.Input;
        Raycast(input.Pointer, hits);
        pointer.Delta = input.Pointer - pointer.Position;
        pointer.Position = input.Pointer;
        pointer.Hovered = Enabled && hits.Count > 0 ? hits[0] : null;

        Hover();
        GameLoop.Current.Host.ShowHand(Nearest<Selectable>(pointer.Hovered)?.GetComponent<Selectable>() is { IsInteractable: true });
        if (Enabled && input.PointerWentDown) Press();
        if (input.PointerHeld) Drag();
        if (input.PointerWentUp || !Enabled) Release();
        if (!Enabled) return;
        if (input.Wheel != 0 || input.SideWheel != 0)
        {
            (pointer.Wheel, pointer.SideWheel) = (input.Wheel, input.SideWheel);
            Tell<IPointerWheelHandler>(Nearest<IPointerWheelHandler>(pointer.Hovered), static (h, e) => h.OnPointerWheel(e));
        }
        if (Selected is { ActiveInHierarchy: true } listener) Tell<IKeyHandler>(listener, static (h, _) => h.OnKeys(GameLoop.Current.Input));
    }

    private void Press()
    {
        IsDoubleClick = Time.RealNow - lastPress < DoubleClickSeconds && Vector2.Distance(pointer.Position, pointer.PressPosition) <= DragThreshold;
        lastPress = Time.RealNow;
        pointer.PressPosition = pointer.Position;
        pointer.Pressed = pointer.Hovered;
        pointer.IsDragging = false;
        Selected = Nearest<Selectable>(pointer.Pressed);
        downTarget = Nearest<IPointerDownHandler>(pointer.Pressed);
        clickTarget = Nearest<IPointerClickHandler>(pointer.Pressed);
        dragTarget = Nearest<IPointerDragHandler>(pointer.Pressed);
        // A slider that only shows a value leaves the drag to the list that it stands in.
        while (dragTarget?.GetComponent<Selectable>() is { IsInteractable: false }) dragTarget = Nearest<IPointerDragHandler>(dragTarget.Parent);
        downTarget ??= clickTarget;
        Tell<IPointerDownHandler>(downTarget, static (h, e) => h.OnPointerDown(e));
    }

    private void Drag()
    {
        if (!dragTarget.Exists() || !dragTarget.ActiveInHierarchy) return;
        if (!pointer.IsDragging)
        {
            var (now, way) = (pointer.Position, Vector2.Distance(pointer.Position, pointer.PressPosition));
            if (way <= DragThreshold) return;
            pointer.IsDragging = true;
            if (clickTarget != dragTarget) Cancel();
            // It has begun on the way: in a long frame the pointer goes far.
            pointer.Position = Vector2.Lerp(pointer.PressPosition, now, DragThreshold / way);
            Tell<IPointerBeginDragHandler>(dragTarget, static (h, e) => h.OnPointerBeginDrag(e));
            pointer.Position = now;
        }
        if (pointer.Delta != Vector2.Zero) Tell<IPointerDragHandler>(dragTarget, static (h, e) => h.OnPointerDrag(e));
    }

    /// <summary>The press belongs to somebody else now.</summary>
    private void Cancel()
    {
        var target = downTarget;
        (downTarget, clickTarget) = (null, null);
        Tell<IPointerUpHandler>(target, static (h, e) => h.OnPointerUp(e));
    }

    private void Release()
    {
        if (pointer.Pressed is null) return;
        var (click, drag, dragged) = (clickTarget, dragTarget, pointer.IsDragging);
        Cancel();
        dragTarget = null;
        if (Enabled && click.Exists() && click == Nearest<IPointerClickHandler>(pointer.Hovered))
            Tell<IPointerClickHandler>(click, static (h, e) => h.OnPointerClick(e));
        if (dragged) Tell<IPointerEndDragHandler>(drag, static (h, e) => h.OnPointerEndDrag(e));
        pointer.IsDragging = false;
        pointer.Pressed = null;
    }

    private void Hover()
    {
        for (var i = hovered.Count - 1; i >= 0; i--)
        {
            var left = hovered[i];
            if (left.Exists() && IsUnderPointer(left)) continue;
            hovered.RemoveAt(i);
            Tell<IPointerHoverHandler>(left, static (h, e) => h.OnPointerExit(e));
        }
        for (var entered = Nearest<IPointerHoverHandler>(pointer.Hovered); entered is not null; entered = Nearest<IPointerHoverHandler>(entered.Parent))
        {
            if (hovered.Contains(entered)) continue;
            hovered.Add(entered);
            Tell<IPointerHoverHandler>(entered, static (h, e) => h.OnPointerEnter(e));
        }
    }

    private bool IsUnderPointer(SceneObject thing)
    {
        for (var o = pointer.Hovered; o is not null; o = o.Parent)
            if (o == thing) return true;
        return false;
    }

    /// <summary>The object itself or the nearest one above with an enabled component of that kind.</summary>
    private static SceneObject? Nearest<T>(SceneObject? from) where T : class
    {
        for (; from is not null; from = from.Parent)
        {
            var components = from.ComponentList;
            for (var i = 0; i < components.Count; i++)
                if (components[i] is T && components[i].IsActiveAndEnabled) return from;
        }
        return null;
    }

    private void Tell<T>(SceneObject? target, Action<T, PointerEvent> call) where T : class
    {
        if (!target.Exists()) return;
        var components = target.ComponentList;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not T handler || !components[i].IsActiveAndEnabled) continue;
            try
            {
                call(handler, pointer);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"{typeof(T).Name} of {handler.GetType().Name} on \"{target.Path}\"");
            }
        }
    }
}
