namespace Engine;

/// <summary>The answers of the machine that the game runs on. The window implements it; without one, <see cref="HeadlessHost"/> does.</summary>
public interface IHost
{
    /// <summary>Width and height of the window in pixels.</summary>
    (int Width, int Height) WindowSize { get; }

    /// <summary>Width and height of the monitor in pixels.</summary>
    (int Width, int Height) ScreenSize { get; }

    int RefreshRate { get; }

    /// <summary>Copies what the input devices did since the last frame.</summary>
    void Sample(Input input);

    void Minimise();

    /// <summary>From now on the screen does not fall asleep while the game runs.</summary>
    void KeepScreenOn() { }

    /// <returns>False when there is none.</returns>
    bool OpenInBrowser(string address);

    /// <summary>The pointer is over something that can be pressed, or no longer.</summary>
    void ShowHand(bool active) { }

    string Clipboard { get; set; }
}

public sealed class HeadlessHost : IHost
{
    public (int Width, int Height) WindowSize { get; set; } = (1080, 1920);

    public (int Width, int Height) ScreenSize => (1080, 1920);

    public int RefreshRate => 60;

    /// <summary>What the game asked to open: tests look here.</summary>
    public List<string> OpenedAddresses { get; } = [];

    public string Clipboard { get; set; } = "";

    public void Sample(Input input) { }

    public void Minimise() { }

    public bool IsScreenKeptOn { get; private set; }

    public void KeepScreenOn() => IsScreenKeptOn = true;

    public bool OpenInBrowser(string address)
    {
        OpenedAddresses.Add(address);
        return true;
    }
}
