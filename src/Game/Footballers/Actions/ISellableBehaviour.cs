/*
 * Decides whether a footballer can be sold and for how much energy.
 */
using Foundation.Config;
using Rules.Footballers;
using Rules.Tables;

namespace Game.Footballers;

public interface ISellableBehaviour
{
    bool CanSell() => true;

    /// <summary>The energy that selling gives back.</summary>
    int GetRefundValue();
}

public sealed class FootballerSellableBehaviour(EnergyCost energyCostStat, Star starStat) : ISellableBehaviour
{
    /// <summary>
    /// The casts drop fractions before the first settings entry works out the refund: 2.9 counts as
    /// 2.
    /// </summary>
    public int GetRefundValue() => ConfigurationService.Get<GameSettings>()[0].RefundOf((int)starStat.TotalValue, (int)energyCostStat.TotalValue);
}

public sealed class NonSellableBehaviour : ISellableBehaviour
{
    public bool CanSell() => false;

    public int GetRefundValue() => 0;
}
