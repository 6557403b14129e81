namespace Foundation.Ui;

/// <summary>Hears the pointer while it is registered with the <see cref="InputManager"/>.</summary>
public interface IInputManager
{
    void TouchBegin();

    void TouchMove();

    void TouchEnd();
}
