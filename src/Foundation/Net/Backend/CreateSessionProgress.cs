using Google.Protobuf;

namespace Foundation.Net;

/// <summary>How many of the messages that complete a session have arrived.</summary>
public sealed class CreateSessionProgress(int total)
{
    /// <summary>The latest of them.</summary>
    public IMessage? Message { get; internal set; }

    public int Total { get; } = total;

    public int Count { get; internal set; } = 1;

    public float Progress => (float)Count / Total;

    public bool IsComplete => Count == Total;
}
