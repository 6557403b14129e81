using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using Engine;
using Foundation.Analytics;
using LocalServer;

namespace Desktop;

/// <summary>Leads what the game reports to the player's own server. Nothing leaves the machine.</summary>
public static class LocalTelemetry
{
    private const int LongestAnswer = 1024 * 1024;

    public static void SendTo(GameServer server)
    {
        var client = CreateClient(server);
        foreach (var (environment, keys) in server.TelemetryKeys) EnvironmentsDefinition.Set(environment, new EnvironmentProperties(keys.ApiKey, keys.HmacKey));
        Oberran.Http = Reporter.Http = OberranDatadog.Http = client;
        Oberran.BaseDomain = $".{GameServer.AnalyticsDomain}:{server.TelemetryPort}";
        DatadogManager.EndpointOverride = OberranDatadogReporter.Endpoint = $"https://metrics{Oberran.BaseDomain}/client_metrics";
    }

    /// <summary>For developers: what the analytics client sends and refuses, it tells its listeners alone.</summary>
    public static void ShowLog()
    {
        var logger = Oberran.Instance.Logger;
        logger.OnLogInfoReceived += static line => Log.Info($"Analytics: {line}");
        logger.OnLogWarningReceived += static line => Log.Warning($"Analytics: {line}");
        logger.OnLogErrorReceived += static line => Log.Error($"Analytics: {line}");
    }

    /// <summary>Trusts this one certificate, whose names are checked as always.</summary>
    private static HttpClient CreateClient(GameServer server) => new(new SocketsHttpHandler
    {
        SslOptions = new SslClientAuthenticationOptions
        {
            CertificateChainPolicy = new X509ChainPolicy
            {
                TrustMode = X509ChainTrustMode.CustomRootTrust, CustomTrustStore = { server.Certificate }, RevocationMode = X509RevocationMode.NoCheck,
            },
        },
        // Not every system knows that names below "localhost" mean this machine.
        ConnectCallback = async (context, cancellation) =>
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            try
            {
                await socket.ConnectAsync(IPAddress.Loopback, context.DnsEndPoint.Port, cancellation);
                return new NetworkStream(socket, ownsSocket: true);
            }
            catch
            {
                socket.Dispose();
                throw;
            }
        },
    })
    {
        Timeout = TimeSpan.FromSeconds(20), MaxResponseContentBufferSize = LongestAnswer,
    };
}
