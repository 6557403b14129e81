/*
 * Hands the same data to several views; the task ends when all have finished.
 */
using Engine;

namespace Game.Progression;

public sealed class TrophyRoadMulticastView : TrophyRoadView
{
    [Serialized] private TrophyRoadView[] views = [];

    public override Task SetupAsync(TrophyRoadData data) => Task.WhenAll(views.Select(view => view.SetupAsync(data)).ToArray());
}
