using LocalServer;
using Rules.Configuration;

namespace Shared;

/// <summary>Goes with the real time, but another one.</summary>
public sealed class MovedClock : TimeProvider
{
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
}

/// <summary>A server of its own for each test, on the real content.</summary>
public sealed class TestServer : IAsyncDisposable
{
    /// <summary>The server's data.</summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory().FullName;

    public GameServer Server { get; private set; } = null!;

    public static string ContentFolder { get; } = FindContent();

    public static TableFolder Tables { get; } = new(Path.Combine(ContentFolder, "Configurations"));

    /// <summary>Pauses are short; the rest as usual.</summary>
    public ServerSettings Settings { get; set; }

    public MovedClock Clock { get; } = new();

    private bool isRunning;

    private TestServer() => Settings = new ServerSettings(Folder, ContentFolder) { PauseLength = 0.1, Clock = Clock };

    public static async Task<TestServer> StartAsync()
    {
        var test = new TestServer();
        await test.RestartAsync();
        return test;
    }

    /// <summary>A new server over the same data.</summary>
    public async Task RestartAsync()
    {
        await StopAsync();
        Server = await GameServer.StartAsync(Settings);
        isRunning = true;
    }

    public async Task StopAsync()
    {
        if (isRunning) await Server.DisposeAsync();
        isRunning = false;
    }

    public async ValueTask DisposeAsync()
    {
        await StopAsync();
        Directory.Delete(Folder, true);
    }

    private static string FindContent()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "Configurations"))) folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("content");
        return Path.Combine(folder, "content");
    }
}
