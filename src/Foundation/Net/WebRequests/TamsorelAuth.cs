namespace Foundation.Net;

/// <summary>With what requests to the request service sign in.</summary>
public interface IWebRequestAuthSettings
{
    string AuthUsername { get; }
    string AuthPassword { get; }
}

public interface IWebRequestTamsorelSettings
{
    string TamsorelUrl { get; }
}

/// <summary>Where the request service is, and who may ask it. Only a run knows that.</summary>
public sealed class TamsorelAuth : IWebRequestAuthSettings, IWebRequestTamsorelSettings
{
    public string TamsorelUrl { get; init; } = "";
    public string AuthUsername { get; init; } = "";
    public string AuthPassword { get; init; } = "";
}
