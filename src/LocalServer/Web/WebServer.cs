using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace LocalServer.Web;

/// <summary>Plain HTTP for what is no secret: published content, profile pictures, and the company's pages.</summary>
internal sealed class WebServer(ServerSettings settings) : IAsyncDisposable
{
    private readonly WebApplication application = Build(settings);

    public string Address => application.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();

    public Task StartAsync() => application.StartAsync();

    public async ValueTask DisposeAsync()
    {
        await application.StopAsync();
        await application.DisposeAsync();
    }

    private static WebApplication Build(ServerSettings settings)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = settings.ContentFolder });
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(options => options.Listen(new IPEndPoint(settings.Address, settings.WebPort)));
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        var application = builder.Build();
        Serve(application, "/profiles", Path.Combine(settings.ContentFolder, "server", "profiles"));
        if (settings.PublishedContentFolder is { } published) Serve(application, "", published);
        foreach (var page in new[] { "privacy", "terms", "support" })
        {
            var file = Path.Combine(settings.ContentFolder, "server", "pages", page + ".html");
            application.MapGet("/" + page, () => File.Exists(file) ? Results.File(file, "text/html; charset=utf-8") : Results.NotFound());
        }
        return application;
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
