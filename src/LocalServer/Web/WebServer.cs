using System.Net;
using System.Security.Cryptography.X509Certificates;
using LocalServer.Connections;
using LocalServer.LevelEditor;
using LocalServer.Telemetry;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections.Features;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace LocalServer.Web;

/// <summary>
/// Plain HTTP for what is no secret: published content, profile pictures, and the company's pages. What the game reports comes in over
/// HTTPS on a port of its own.
/// </summary>
internal sealed class WebServer(World world, X509Certificate2 certificate, TelemetryService telemetry) : IAsyncDisposable
{
    /// <summary>Connections. A game that has just started has a dozen.</summary>
    private const int MostOfOneAddress = 1000;

    /// <summary>What a connection sends waits there for its turn; the rest waits outside.</summary>
    private const int LargestBuffer = 64 * 1024;

    /// <summary>Whoever is still asking something when the server stops is cut off then.</summary>
    private static readonly TimeSpan StoppingTime = TimeSpan.FromSeconds(2);

    private readonly WebApplication application = Build(world, certificate, telemetry);

    public string Address => Addresses.First(address => address.StartsWith("http:", StringComparison.Ordinal));

    public int TelemetryPort => new Uri(Addresses.First(address => address.StartsWith("https:", StringComparison.Ordinal))).Port;

    private ICollection<string> Addresses => application.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses;

    public Task StartAsync() => application.StartAsync();

    public async ValueTask DisposeAsync()
    {
        await application.StopAsync();
        await application.DisposeAsync();
    }

    private static WebApplication Build(World world, X509Certificate2 certificate, TelemetryService telemetry)
    {
        var settings = world.Settings;
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = settings.ContentFolder });
        builder.Logging.ClearProviders();
        builder.WebHost.UseKestrelHttpsConfiguration();
        builder.WebHost.UseSockets(options => options.MaxReadBufferSize = LargestBuffer);
        var visitors = new Visitors(settings.Clock, MostOfOneAddress, settings.MostOfOneAddress);
        builder.WebHost.ConfigureKestrel(options =>
        {
            options.ConfigureEndpointDefaults(port =>
            {
                // One request at a time. The next version takes a hundred on each connection, and each may hold a file open.
                port.Protocols = HttpProtocols.Http1;
                port.Use(next => connection => OpenFiles.HaveRoomFor(connection.Features.Get<IConnectionSocketFeature>()!.Socket) ? next(connection) : Task.CompletedTask);
                port.Use(next => connection => visitors.ServeAsync(((IPEndPoint)connection.RemoteEndPoint!).Address, rate =>
                {
                    connection.Features.Set(rate);
                    return next(connection);
                }));
            });
            options.Listen(new IPEndPoint(settings.Address, settings.WebPort));
            options.Listen(new IPEndPoint(settings.Address, settings.PrivacyPort), port => port.UseHttps(certificate));
        });
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        builder.Services.Configure<HostOptions>(options => options.ShutdownTimeout = StoppingTime);
        var application = builder.Build();
        ShowPages(application, settings);
        if (settings.PublishedContentFolder is { } published) Serve(application, "", published);
        Answer(application, world, telemetry);
        return application;
    }

    /// <summary>The company's pages, and faces.</summary>
    private static void ShowPages(WebApplication application, ServerSettings settings)
    {
        var folder = Path.GetFullPath(Path.Combine(settings.ContentFolder, "server"));
        var (profiles, texts) = (Path.Combine(folder, "profiles"), Path.Combine(folder, "pages"));
        Serve(application, "/profiles", profiles);
        Serve(application, "/pages", texts);
        var pages = new Pages(texts);
        foreach (var page in (string[])["privacy", "terms", "support", "deletion", "update", "company"])
            application.MapGet($"/{page}", (HttpRequest request) => pages.Show(page, request));
        // Where a support desk would take requests, and a social network would show its users.
        application.MapGet("/hc/en-us/requests/new", (HttpRequest request) => pages.Show("support", request));
        application.MapGet("/facebook/{user}/picture", (string user) => FaceOf(user, profiles));
    }

    private static void Answer(WebApplication application, World world, TelemetryService telemetry)
    {
        // Each game reports to its player's own server. What strangers send here would only fill the memory.
        if (!world.Settings.IsOpen)
        {
            application.MapPost("/", telemetry.ReceiveEvents);
            application.MapPost("/client_metrics", telemetry.ReceiveMetric);
        }
        new PrivacyService(world).Map(application);
        application.MapPost("/requests", new RoundEvaluation(world).AnswerAsync);
        var sheets = new Sheets(world.Tables, Path.Combine(world.Settings.DataFolder, "sheets"));
        application.MapGet("/sheets", (int gid) => sheets.Read(gid) is { } sheet ? Results.Text(sheet, "text/csv") : Results.NotFound());
    }

    /// <summary>Always the same one.</summary>
    private static IResult FaceOf(string user, string folder)
    {
        string[] faces = Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*.png").Order(StringComparer.Ordinal)] : [];
        return faces.Length == 0 ? Results.NotFound() : Results.File(faces[user.Sum(letter => letter) % faces.Length], "image/png");
    }

    /// <summary>Signals to the process are the game's business: left alone, the web server would swallow them.</summary>
    private sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }

    private static void Serve(WebApplication application, string path, string folder)
    {
        if (!Directory.Exists(folder)) return;
        application.UseStaticFiles(new StaticFileOptions
        {
            RequestPath = path, FileProvider = new PhysicalFileProvider(folder), ServeUnknownFileTypes = true,
        });
    }
}
