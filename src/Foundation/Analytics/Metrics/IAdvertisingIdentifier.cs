namespace Foundation.Analytics;

/// <summary>The platform's answer to "who is this device for advertisers?".</summary>
public interface IAdvertisingIdentifier
{
    /// <summary>False when the platform knows no such request.</summary>
    bool Request(Action<string, bool, string> completed);
}

/// <summary>A desktop is nobody: no identifier, no tracking.</summary>
public sealed class DesktopAdvertisingIdentifier : IAdvertisingIdentifier
{
    public bool Request(Action<string, bool, string> completed)
    {
        completed(OberranDefaults.NoIdentifier, false, "");
        return true;
    }
}
