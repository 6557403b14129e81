using System.Globalization;
using Engine;

namespace Game.Progression;

public sealed class TrophyCounterView : TrophyRoadView
{
    [Serialized] private Label text = null!;

    protected override void OnCreated() => text.Owner.SetActive(false);

    public override Task SetupAsync(TrophyRoadData data)
    {
        text.Text = data.Points.ToString(CultureInfo.InvariantCulture);
        text.Owner.SetActive(true);
        return Task.CompletedTask;
    }
}
