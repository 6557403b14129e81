namespace LocalServer;

/// <summary>What the server has to tell its owner. Never what is in a message: tokens travel there.</summary>
public static class ServerLog
{
    public static Action<string> Write { get; set; } = Print;

    private static void Print(string text)
    {
        try
        {
            Console.Error.WriteLine($"{TimeProvider.System.GetLocalNow():yyyy-MM-dd HH:mm:ss} Server: {text}");
        }
        catch (IOException)
        {
            // It may be a file on the full disk that there is something to say about. The server goes on.
        }
    }
}
