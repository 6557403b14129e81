/*
 * Plays the remote content host for the tests: Publish writes versions into a temporary folder
 * under the generation g1, and a background loop answers requests with the files found there or
 * with 404. Tests read Requested to see which files a client has asked for.
 */
using System.Net;
using System.Net.Sockets;
using Engine;

namespace Foundation.Tests.Config;

/// <summary>Serves published versions of the content over HTTP, as files of a folder.</summary>
public sealed class ContentServer : IDisposable
{
    private readonly HttpListener listener = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public ContentServer()
    {
        // A listener prefix needs a definite port, so a probe on port 0 lets the system choose a
        // free one and releases it before the listener takes it.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}";
        probe.Stop();
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        Task.Run(Serve).Forget();
    }

    public string Address { get; }

    /// <summary>
    /// Paths in the order of their arrival, without the leading slash and including those answered
    /// with 404.
    /// </summary>
    public List<string> Requested { get; } = [];

    /// <summary>Publishes the content after a change to it; what is done afterwards its catalog does not know.</summary>
    public void Publish(int version, string contentFolder, Action<string>? change = null, Action<string>? afterwards = null)
    {
        // The change is made to a copy, so the content that came with the game stays as it was.
        var changed = Directory.CreateTempSubdirectory().FullName;
        Folders.Copy(contentFolder, changed);
        change?.Invoke(changed);
        var published = ContentPublisher.Publish(changed, Path.Combine(folder, "g1"), version);
        afterwards?.Invoke(published);
        Directory.Delete(changed, true);
    }

    public void Withdraw(int version) => Directory.Delete(Path.Combine(folder, "g1", $"{version}"), true);

    public void Dispose()
    {
        listener.Close();
        Directory.Delete(folder, true);
    }

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            // Closing the listener in Dispose makes the pending call throw, which is the normal
            // end of this loop.
            try { context = await listener.GetContextAsync(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { return; }
            // Without cutting the slash, Path.Combine would take the path as rooted and drop the
            // folder.
            var path = context.Request.Url!.AbsolutePath[1..];
            lock (Requested) Requested.Add(path);
            var file = Path.Combine(folder, path);
            if (File.Exists(file)) context.Response.OutputStream.Write(File.ReadAllBytes(file));
            else context.Response.StatusCode = 404;
            context.Response.Close();
        }
    }
}
