namespace Foundation.Net;

/// <summary>How long a request waits for its answer, in game time.</summary>
public interface ITimeoutable
{
    /// <summary>0 or less: without end.</summary>
    TimeSpan TimeoutSpan { get; }
}

public struct RequestTimeOut(TimeSpan timeoutSpan) : ITimeoutable
{
    public TimeSpan TimeoutSpan { get; set; } = timeoutSpan;
}

public static class RequestTimeOutUtils
{
    /// <summary>The ordinary one. It does end, after 30 seconds.</summary>
    public static readonly ITimeoutable None = new RequestTimeOut(TimeSpan.FromSeconds(30));

    public static readonly ITimeoutable Short = new RequestTimeOut(TimeSpan.FromSeconds(2));

    public static readonly ITimeoutable Long = new RequestTimeOut(TimeSpan.FromSeconds(8));
}
