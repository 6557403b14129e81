using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using LocalServer.Accounts;
using LocalServer.Connections;
using LocalServer.LevelEditor;
using LocalServer.Matches;
using LocalServer.Telemetry;
using LocalServer.Web;
using Rules.Configuration;
using Rules.Economy;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace LocalServer;

/// <summary>The services that the game talks to, in one small server. It runs inside the game or alone.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private readonly FileStream folderLock;
    private readonly string accounts;
    private readonly AccountStore store;
    private readonly World world;
    private readonly X509Certificate2 certificate;
    private readonly MessageTable messages;
    private readonly Listener listener;
    private readonly MatchServer matches;
    private readonly WebServer web;
    private readonly Deletions deletions;

    private GameServer(ServerSettings settings)
    {
        Directory.CreateDirectory(settings.DataFolder);
        folderLock = new FileStream(Path.Combine(settings.DataFolder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        // Read beside the certificate and the accounts, which take as long.
        var reading = Task.Run(() => ReadEconomy(settings));
        certificate = ServerCertificate.LoadOrCreate(settings.DataFolder);
        Fingerprint = certificate.GetCertHashString(HashAlgorithmName.SHA256);
        accounts = Path.Combine(settings.DataFolder, "accounts.db");
        store = AccountFile.Open(accounts);
        var (content, tables, economy) = reading.GetAwaiter().GetResult();
        world = new World(settings, store, content, tables, economy);
        matches = new MatchServer(world);
        messages = new MessageTable(world, matches);
        listener = new Listener(settings, settings.Port, ServeAsync);
        TelemetryKeys = Telemetry.TelemetryKeys.LoadOrCreate(settings.DataFolder);
        var telemetry = new TelemetryService(Path.Combine(settings.DataFolder, "telemetry"), TelemetryKeys, settings.Clock);
        web = new WebServer(world, certificate, telemetry);
        deletions = new Deletions(world, accounts, telemetry);
        Certificate = X509CertificateLoader.LoadCertificate(certificate.Export(X509ContentType.Cert));
        Address = (settings.Address.Equals(IPAddress.Any) ? OwnNetworks.FindAddress() : settings.Address).ToString();
    }

    /// <summary>Analytics are sent to a host of this domain whose first part is the key. It means this machine.</summary>
    public const string AnalyticsDomain = "analytics.localhost";

    public string Address { get; }

    public int Port => listener.Port;

    /// <summary>Of the certificate, by which clients know this server.</summary>
    public string Fingerprint { get; }

    /// <summary>
    /// HOST:PORT#FINGERPRINT: all that a client must be told. Where versions of the content are published at another port than the next one,
    /// "/" and that port follow the first.
    /// </summary>
    public string Invitation => InvitationTo(Address);

    /// <summary>The same for friends outside of the server's network; null when there is no way in for them.</summary>
    public string? PublicInvitation => world.Settings.PublicAddress is { } address ? InvitationTo(address) : null;

    /// <summary>Without its private key.</summary>
    public X509Certificate2 Certificate { get; }

    /// <summary>By environment.</summary>
    public IReadOnlyDictionary<string, TelemetryKeys> TelemetryKeys { get; }

    /// <summary>Sells what costs money in the game's shop.</summary>
    public ReceiptStore Store => world.Receipts;

    /// <summary>For the level editor's requests to "/requests" of the web address. Its sheets are at "/sheets?gid=", a number from 0 to 6 follows.</summary>
    public EditorAccess EditorAccess => world.EditorAccess;

    public int TelemetryPort => web.TelemetryPort;

    /// <summary>Where pages, pictures and content are served.</summary>
    public string WebAddress => web.Address;

    /// <summary>Refuses whoever asks for a session next, once. For trying out what the game does then.</summary>
    public void RefuseNextSession(int reason)
    {
        lock (world.Gate) world.RefuseNextSession = (Reason)reason;
    }

    public static async Task<GameServer> StartAsync(ServerSettings settings)
    {
        var server = await Task.Run(() => new GameServer(settings));
        await server.web.StartAsync();
        server.world.WebPort = new Uri(server.web.Address).Port;
        server.world.PrivacyPort = server.web.TelemetryPort;
        server.matches.Start();
        server.listener.Start();
        server.world.Background.Run(server.deletions.RunAsync);
        server.world.Background.Run(server.world.SleepWatch.RunAsync);
        return server;
    }

    public async ValueTask DisposeAsync()
    {
        await listener.DisposeAsync();
        await matches.DisposeAsync();
        await world.Background.DisposeAsync();
        await web.DisposeAsync();
        // Windows keeps its private key in a file until it is disposed.
        certificate.Dispose();
        AccountFile.Copy(accounts);
        store.Dispose();
        folderLock.Dispose();
    }

    private static (OfferedContent Content, TableFolder Tables, EconomyData Economy) ReadEconomy(ServerSettings settings)
    {
        var content = OfferedContent.Of(settings);
        var tables = new TableFolder(content.TableFolder);
        var numbers = EconomyNumbers.Load(Path.Combine(settings.ContentFolder, "server", "economy.json"));
        return (content, tables, new EconomyData(tables, numbers) { Solver = new() { Clock = settings.Clock } });
    }

    private string InvitationTo(string address) =>
        $"{address}:{Port}{(world.Settings.PublishedContentFolder is null || world.WebPort == Port + 1 ? "" : $"/{world.WebPort}")}#{Fingerprint}";

    private async Task ServeAsync(TcpClient client, RateLimit rate)
    {
        using var connection = new ClientConnection(client, rate, world.Settings, messages.Handle);
        try
        {
            await connection.RunAsync(certificate);
        }
        finally
        {
            messages.Leave(connection);
        }
    }
}
