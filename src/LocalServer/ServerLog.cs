namespace LocalServer;

/// <summary>What the server has to tell its owner. Never what is in a message: tokens travel there.</summary>
public static class ServerLog
{
    public static Action<string> Write { get; set; } = text => Console.Error.WriteLine($"Server: {text}");
}
