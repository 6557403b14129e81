using Foundation.Config;
using Rules.Tables;

namespace Game.Progression;

/// <param name="CurrentPoints">What lies in the bank.</param>
/// <param name="ReplenishTimestamp">When it is refilled next, in Unix seconds of the server.</param>
public sealed record PointsBankModel(uint CurrentPoints, long ReplenishTimestamp);

/// <summary>The bank that the points for the prize road come from, as last heard from the server.</summary>
public sealed class PointsBankState
{
    public int MaxPoints => Settings.MaxPoints;

    public int ReplenishAmount => Settings.ReplenishAmount;

    public PointsBankModel PointsBank { get; private set; } = new(0, 0);

    /// <summary>Asked for each time: newer tables come after the login that this state begins with.</summary>
    private static PointsBankSetting Settings => ConfigurationService.Get<PointsBankSettings>()[0];

    public void SetPointsBankModel(PointsBankModel model) => PointsBank = model;
}
