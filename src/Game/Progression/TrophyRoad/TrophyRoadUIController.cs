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
        using var cancellation = new CancellationTokenSource();
        var data = await trophyRoadManager.GetTrophyRoadStateAsync(cancellation);
        if (data is not null && !cancellation.IsCancellationRequested) await multicastView.SetupAsync(data);
    }
}
