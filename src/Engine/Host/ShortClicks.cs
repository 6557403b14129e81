namespace Engine;

/// <summary>
/// The window library tells only whether the mouse button is down now: a tap that begins and ends within one frame would be lost.
/// Here the screen itself tells of every press.
/// </summary>
internal abstract class ShortClicks : IDisposable
{
    protected bool IsPressed { get; set; }

    /// <summary>After a press that the library may not know.</summary>
    protected bool IsReleased { get; set; }

    /// <summary>Null when the screen cannot tell.</summary>
    public static ShortClicks? Open() => OperatingSystem.IsWindows() ? new WindowsShortClicks() : OperatingSystem.IsLinux() ? XShortClicks.Connect() : null;

    /// <summary>Called right before the window library takes in its events.</summary>
    /// <param name="isDown">What the library knew until now: a press that it has already seen is none of ours.</param>
    public virtual void Listen(bool isDown) { }

    /// <summary>True once for a click that the library has missed.</summary>
    /// <param name="isDown">What the library knows now.</param>
    public bool Take(bool isDown)
    {
        var missed = IsReleased && !isDown;
        if (missed || isDown) IsPressed = IsReleased = false;
        return missed;
    }

    public abstract void Dispose();
}
