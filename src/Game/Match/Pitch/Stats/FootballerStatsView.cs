using System.Globalization;
using Rules.Footballers;

namespace Game.Match.Pitch;

/// <summary>Shows a stat that stays as it is.</summary>
public sealed class FootballerStatsView : BaseFootballerStatsView
{
    protected override void InternalInitialise(Stat stat) => StatText.Text = stat.TotalValue.ToString(CultureInfo.InvariantCulture);
}
