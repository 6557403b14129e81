namespace Foundation.Ui;

/// <summary>Tells only that a touch begins.</summary>
public sealed class TouchBeginInputManager : IInputManager
{
    public event Action? OnTouchBegin;

    public void TouchBegin() => OnTouchBegin?.Invoke();

    public void TouchMove() { }

    public void TouchEnd() { }
}
