using System.Numerics;

namespace Engine;

/// <summary>
/// The window library tells only where the mouse is now, and whether its button is down. In a long frame more happens: a tap begins and ends,
/// or the hand has gone on from what it has clicked. Here the screen itself tells of every press and release, and where it was.
/// </summary>
internal abstract class Clicks : IDisposable
{
    /// <summary>Pixels. Whoever lets go farther away has dragged something there.</summary>
    private const float Near = 10;

    private readonly List<Click> heard = [];
    private Click last;

    /// <summary>Null when the screen cannot tell.</summary>
    public static Clicks? Open() => OperatingSystem.IsWindows() ? new WindowsClicks() : OperatingSystem.IsLinux() ? XClicks.Connect() : null;

    /// <summary>Called right after the window library has taken in its events: a press that it doesn't know yet comes again with the next ones.</summary>
    public virtual void Listen() { }

    /// <summary>What the mouse button has done in the window, one thing for each frame; null when there is nothing new.</summary>
    /// <param name="wasDown">What the game knows of the button.</param>
    /// <param name="isDown">What the library knows.</param>
    public Click? Take(bool wasDown, bool isDown)
    {
        while (heard is [var click, ..])
        {
            if (wasDown && !click.IsDown && Vector2.Distance(last.Place, click.Place) > Near) return last = click with { IsDown = true };
            heard.RemoveAt(0);
            // A press of which the library knows nothing is over already.
            if (click.IsDown != wasDown && (wasDown || isDown || heard.Count > 0)) return last = click;
        }
        return null;
    }

    /// <summary>By how many notches the wheel has turned since this was last asked: of several in one frame, the library tells only the last. Null when the screen cannot tell.</summary>
    public virtual Vector2? TakeWheel() => null;

    public abstract void Dispose();

    protected void Hear(bool isDown, int x, int y)
    {
        // Of several taps in one frame the last one counts: nobody has seen yet what the others do. A release before them ends what the game knows.
        if (isDown && heard.FindIndex(static click => click.IsDown) is >= 0 and var first) heard.RemoveRange(first, heard.Count - first);
        heard.Add(new Click(isDown, new Vector2(x, y)));
    }

    /// <param name="Place">On the screen.</param>
    public readonly record struct Click(bool IsDown, Vector2 Place);
}
