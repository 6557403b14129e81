namespace Engine;

public class Button : Selectable, IPointerClickHandler
{
    /// <summary>Listeners are called in the order in which they came; one that was added twice is called twice.</summary>
    public event Action? Clicked;

    public void RemoveAllListeners() => Clicked = null;

    /// <summary>What a click of the player does, the test for interactable included.</summary>
    public void Click()
    {
        if (IsActiveAndEnabled && IsInteractable) Clicked.RaiseGuarded(this);
    }

    void IPointerClickHandler.OnPointerClick(PointerEvent e) => Click();
}
