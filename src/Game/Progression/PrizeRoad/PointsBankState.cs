using Foundation.Config;
using Rules.Tables;

namespace Game.Progression;

/// <param name="CurrentPoints">What lies in the bank.</param>
/// <param name="ReplenishTimestamp">When it is refilled next, in Unix seconds of the server.</param>
public sealed record PointsBankModel(uint CurrentPoints, long ReplenishTimestamp);

/// <summary>The bank that the points for the prize road come from, as last heard from the server.</summary>
public sealed class PointsBankState
{
    private readonly PointsBankSetting settings = ConfigurationService.Get<PointsBankSettings>()[0];

    public int MaxPoints => settings.MaxPoints;

    public int ReplenishAmount => settings.ReplenishAmount;

    public PointsBankModel PointsBank { get; private set; } = new(0, 0);

    public void SetPointsBankModel(PointsBankModel model) => PointsBank = model;
}
