using Engine;
using Engine.Container;

namespace Game.Progression;

/// <summary>Fills the trophy road's views on a home screen.</summary>
[Requires(typeof(TrophyRoadMulticastView))]
public sealed class TrophyRoadUIController : Component
{
    [Inject] private TrophyRoadManager trophyRoadManager = null!;
    private TrophyRoadMulticastView multicastView = null!;

    protected override void OnCreated() => multicastView = GetComponent<TrophyRoadMulticastView>()!;

    /// <summary>Without data the views stay as they are.</summary>
    public async Task InitializeAsync()
    {
        var data = await trophyRoadManager.GetTrophyRoadStateAsync(new CancellationTokenSource());
        // The player may have left the screen meanwhile.
        if (data is not null && this.Exists()) await multicastView.SetupAsync(data);
    }
}
