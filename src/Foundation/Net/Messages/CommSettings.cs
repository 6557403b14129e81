namespace Foundation.Net;

/// <summary>Where a listener's callback runs.</summary>
public enum ThreadCallbackMode
{
    MainThread = 0,

    /// <summary>On the thread that received the message.</summary>
    BackgroundThread = 1,
}

/// <summary>What becomes of a listener when the connection closes.</summary>
public enum CallbackLifetimeBehaviour
{
    RemoveOnCommClose = 0,
    Permanent = 1,
}

public sealed class CommSettings
{
    /// <summary>Holds for listeners that do not choose for themselves.</summary>
    public CallbackLifetimeBehaviour DefaultCallbackLifetimeBehaviour { get; set; } = CallbackLifetimeBehaviour.RemoveOnCommClose;
}
