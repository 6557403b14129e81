namespace Foundation.Core;

/// <summary>Where a subscriber wants to be called.</summary>
public enum ThreadPreference
{
    /// <summary>The same as <see cref="MainThread"/>.</summary>
    None,

    /// <summary>At once when the publisher is there, else with the next frame.</summary>
    MainThread,

    /// <summary>At once, on the publisher's thread.</summary>
    CurrentThread,
}
