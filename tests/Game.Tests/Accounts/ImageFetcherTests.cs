/*
 * Tests how profile pictures are loaded, shown and withheld, with message handlers in place of the
 * network. SlowStore holds requests for paths that begin with "/slow" until the test completes its
 * Slow task, which lets a test choose the order in which answers arrive. StalledStore sends
 * headers but no body. The client is a static of ImageFetcher, so the tests swap it and Dispose
 * puts the former one back.
 */
using System.Net;
using System.Net.Http.Headers;
using Engine;
using Game.Accounts;

namespace Game.Tests.Accounts;

public sealed class ImageFetcherTests : IDisposable
{
    private readonly GameLoop loop = new();
    /// <summary>
    /// Read when the test object is built, before a test puts in its own client.
    /// </summary>
    private readonly HttpClient former = ImageFetcher.Client;

    public void Dispose()
    {
        ImageFetcher.Client = former;
        loop.Dispose();
    }

    /// <summary>Has one picture for all, which it sends to slow addresses only when it is told to.</summary>
    private sealed class SlowStore : HttpMessageHandler
    {
        private static readonly byte[] Pixel = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");

        /// <summary>
        /// One SetResult releases the requests that wait, and later ones pass without a stop.
        /// </summary>
        public TaskCompletionSource Slow { get; } = new();

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (request.RequestUri!.AbsolutePath.StartsWith("/slow", StringComparison.Ordinal)) await Slow.Task;
            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(Pixel) };
        }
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

        /// <summary>
        /// Nobody completes this task, so whoever reads the body waits until he gives up himself.
        /// </summary>
        protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) => new TaskCompletionSource().Task;

        protected override bool TryComputeLength(out long length)
        {
            // Announces 1000 bytes, none of which come.
            length = 1000;
            return true;
        }
    }

    [Fact]
    public void AProfileKeepsThePictureOfWhomItShowsNow()
    {
        var store = new SlowStore();
        ImageFetcher.Client = new HttpClient(store);
        var address = new ProfilePictureField { Value = "https://pictures.example/slow" };
        var profile = new UserProfileManager(address);
        // Not run to its end here: it hangs on the slow address while the profile moves on to the
        // quick one.
        var former = profile.CacheProfileImage();
        address.Value = "https://pictures.example/quick";
        loop.Run(profile.CacheProfileImage(), realTime: true);
        var shown = profile.Picture;
        Assert.NotNull(shown);
        store.Slow.SetResult();
        loop.Run(former, realTime: true);
        // The slow answer has arrived last, yet it belongs to an address that is no longer shown
        // and must not replace the newer picture.
        Assert.Same(shown, profile.Picture);
    }

    [Fact]
    public void AnOpponentIsKnownBeforeASlowPictureOfHim()
    {
        var store = new SlowStore();
        ImageFetcher.Client = new HttpClient(store);
        var address = new ProfilePictureField { Value = "https://pictures.example/former" };
        // Limits how long caching holds up its caller. The download itself goes on after that.
        var opponent = new UserProfileManager(address) { LongestWaitForPicture = 0.5 };
        loop.Run(opponent.CacheProfileImage(), realTime: true);
        // A busy machine may need longer for it, too.
        loop.Run(Wait.Until(() => opponent.Picture is not null), realTime: true);

        address.Value = "https://pictures.example/slow-line";
        // The limit of 1 is above the wait of 0.5, so the run ends although the request still
        // hangs.
        loop.Run(opponent.CacheProfileImage(), limit: 1);
        // The picture of the former address must be gone by now, or the new opponent would wear
        // it.
        Assert.Null(opponent.Picture);
        store.Slow.SetResult();
        // Giving up the wait has not given up the picture: it still appears once it arrives.
        loop.Run(Wait.Until(() => opponent.Picture is not null), realTime: true);
    }

    [Fact]
    public void AnOpponentWithoutAPictureGetsNobodyElsesFace()
    {
        ImageFetcher.Client = new HttpClient(new SlowStore());
        var guest = new ProfilePictureField { Value = "https://pictures.example/" + ProfileManager.GuestProfilePictureName };
        // Both profiles share one address field, so a change to it concerns both.
        var (player, opponent) = (new UserProfileManager(guest), new UserProfileManager(guest));
        loop.Run(Task.WhenAll(player.CacheProfileImage(), opponent.CacheProfileImage()), realTime: true);
        var profiles = new MatchMakingProfileProvider(player, opponent, new CountryInfoCollection());
        Assert.NotNull(profiles.GetLocalUserProfile().ProfilePicture);
        // Both have loaded the guest picture, but it is handed out for the player alone.
        Assert.Null(profiles.GetOpponentUserProfile().ProfilePicture);

        guest.Value = "https://pictures.example/me";
        // Nothing has been loaded anew. The address no longer ends in the guest name, and that is
        // enough for the opponent's picture to be handed out.
        Assert.Same(opponent.Picture, profiles.GetOpponentUserProfile().ProfilePicture);

        // Nor that of an opponent before him, who has left.
        var image = new SceneObject("face").AddComponent<Image>();
        // What the image shows before a profile is loaded. The view must return to it when a
        // profile has no picture.
        var windowsOwn = image.Picture = Picture.Compose(1, 1, "");
        var view = image.Owner.AddComponent<UserProfileViewPicture>().With("profilePictureImage", image);
        view.Load(profiles.GetOpponentUserProfile());
        Assert.Same(opponent.Picture, image.Picture);
        view.Load(new UserProfileData());
        Assert.Same(windowsOwn, image.Picture);
    }

    [Fact]
    public void APictureThatStopsHalfWayHoldsUpNobody()
    {
        ImageFetcher.Client = new HttpClient(new StalledStore());
        var fetch = ImageFetcher.FetchSpriteAsync("https://pictures.example/me", extensionAgnostic: true, isCacheable: false);
        // The fetch has to give up by itself within the limit and yield null.
        Assert.Null(loop.Run(fetch, limit: 11));
    }
}
