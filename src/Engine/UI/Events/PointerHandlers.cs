namespace Engine;

// An event goes to the foremost object under the pointer or, when that has no handler for it, to the nearest object above that has.
// All enabled components of that object that implement the interface are called.

public interface IPointerDownHandler { void OnPointerDown(PointerEvent e); }

/// <summary>Follows every press that the object took, wherever the pointer is by then.</summary>
public interface IPointerUpHandler { void OnPointerUp(PointerEvent e); }

/// <summary>Press and release on the same object, without a drag in between.</summary>
public interface IPointerClickHandler { void OnPointerClick(PointerEvent e); }

/// <summary>The pointer moves while held. The press then is no click any more, except for a handler that takes both.</summary>
public interface IPointerDragHandler { void OnPointerDrag(PointerEvent e); }

public interface IPointerBeginDragHandler { void OnPointerBeginDrag(PointerEvent e); }

public interface IPointerEndDragHandler { void OnPointerEndDrag(PointerEvent e); }

public interface IPointerHoverHandler
{
    void OnPointerEnter(PointerEvent e);
    void OnPointerExit(PointerEvent e);
}

public interface IPointerWheelHandler { void OnPointerWheel(PointerEvent e); }

/// <summary>For the object that is selected: the keys of this frame go to it.</summary>
public interface IKeyHandler { void OnKeys(Input input); }

public interface ISelectionHandler
{
    void OnSelected();
    void OnUnselected();
}
