using System.Net;
using System.Net.Http.Headers;
using Engine;
using Game.Accounts;

namespace Game.Tests.Accounts;

public sealed class ImageFetcherTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly HttpClient former = ImageFetcher.Client;

    public void Dispose()
    {
        ImageFetcher.Client = former;
        loop.Dispose();
    }

    /// <summary>Answers at once, and then sends nothing of what it promised.</summary>
    private sealed class StalledStore : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(new HttpResponseMessage(HttpStatusCode.OK) { Content = new StalledBody() });
    }

    private sealed class StalledBody : HttpContent
    {
        public StalledBody() => Headers.ContentType = new MediaTypeHeaderValue("image/png");

        protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) => new TaskCompletionSource().Task;

        protected override bool TryComputeLength(out long length)
        {
            length = 1000;
            return true;
        }
    }

    [Fact]
    public void APictureThatStopsHalfWayHoldsUpNobody()
    {
        ImageFetcher.Client = new HttpClient(new StalledStore());
        var fetch = ImageFetcher.FetchSpriteAsync("https://pictures.example/me", extensionAgnostic: true, isCacheable: false);
        Assert.Null(loop.Run(fetch, limit: 11));
    }
}
