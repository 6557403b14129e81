using Engine;
using Engine.Container;
using Foundation.Core;

namespace Game.Progression;

/// <summary>Fills the trophy road's views on a home screen.</summary>
[Requires(typeof(TrophyRoadMulticastView))]
public sealed class TrophyRoadUIController : Component
{
    [Inject] private TrophyRoadManager trophyRoadManager = null!;
    private TrophyRoadMulticastView multicastView = null!;

    protected override void OnCreated() => multicastView = GetComponent<TrophyRoadMulticastView>()!;

    /// <summary>A slow server tells of a match when the player is home again. A new stadium waits until the road celebrates it.</summary>
    protected override void OnActivated() => GlobalEventDispatcher.AddSubscriber<TrophyRoadEvents.PointsAdded>(_ =>
    {
        if (!trophyRoadManager.HasNewStadium) InitializeAsync().Forget();
    }, this);

    protected override void OnDeactivated() => GlobalEventDispatcher.RemoveSubscriber(this);

    /// <summary>Without data the views stay as they are.</summary>
    public async Task InitializeAsync()
    {
        var data = await trophyRoadManager.GetTrophyRoadStateAsync(new CancellationTokenSource());
        // The player may have left the screen meanwhile.
        if (data is not null && this.Exists()) await multicastView.SetupAsync(data);
    }
}
