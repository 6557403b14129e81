/*
 * Checks the stats and the behaviours of footballers made from the tables. Powers takes four stats
 * as one tuple, so a test can compare a footballer before and after a chain of changes. Equality
 * there is exact, without tolerance: whatever is taken back must restore the very same numbers.
 * Field players and keepers are then compared in what they allow.
 */
using Foundation.Config;
using Game.Footballers;
using Rules.Footballers;
using Rules.Tables;

namespace Game.Tests.Footballers;

public sealed class FootballerDataTests : FootballerStage
{
    /// <summary>
    /// Tells nothing but its type, which is all that ApplyDebuff and the swap check are given here.
    /// </summary>
    private sealed record Node(Type NodeType) : INode;

    /// <summary>
    /// Tests pick values by position: Item2 is attack, Item3 defence, Item4 shooting. Attack and
    /// defence are current values, the other two totals.
    /// </summary>
    private static (float, float, float, float) Powers(FootballerData data)
    {
        var stats = data.StatsHandler;
        return (stats.GetStat<Star>()!.TotalValue, stats.GetStat<AttackPower>()!.CurrentValue, stats.GetStat<DefendPower>()!.CurrentValue, stats.GetStat<ShootPower>()!.TotalValue);
    }

    [Fact]
    public void WhatAMatchDoesToAFootballerCanBeTakenBack()
    {
        var (pelle, other) = (FootballerInfoFactory.CreateFootballerInfo(Named("pelle"), 5, 1), FootballerInfoFactory.CreateFootballerInfo(Named("borz"), 5, 0));
        var (before, otherBefore) = (Powers(pelle), Powers(other));

        Assert.True(pelle.StatsHandler.UpgradeToNextStar(this));
        Assert.True(Powers(pelle).Item2 > before.Item2 && Powers(pelle).Item4 > before.Item4);
        // The debuff is put on between gaining and losing a star, so attack below its start shows
        // that it survives the star change. The forward node then lifts it and all four values are
        // back.
        pelle.StatsHandler.ApplyDebuff(pelle, new Node(typeof(IDefendNode)));
        pelle.StatsHandler.DowngradeToPreviousStar(this);
        Assert.True(Powers(pelle).Item2 < before.Item2);
        pelle.StatsHandler.ApplyDebuff(pelle, new Node(typeof(IForwardNode)));
        Assert.Equal(before, Powers(pelle));

        // Each lowers the other: pelle loses attack, the other defence. Only pelle is cleaned
        // afterwards, so only he is compared with his start.
        FootballerStatUtils.ReduceStatsFromEachOther(pelle, other);
        Assert.True(Powers(pelle).Item2 < before.Item2 && Powers(other).Item3 < otherBefore.Item3);
        pelle.StatsHandler.CleanConflictStats();
        Assert.Equal(before, Powers(pelle));
    }

    [Fact]
    public void ThreeStarsAreAllAndAPreviewOfAFourthTakesNoneAway()
    {
        var pelle = FootballerInfoFactory.CreateFootballerInfo(Named("pelle"), 1, 3);
        var best = Powers(pelle);
        Assert.False(pelle.StatsHandler.UpgradeToNextStar(this));
        // The upgrade was refused, so there is nothing to take back: this call must not cost a
        // star that the footballer really has.
        pelle.StatsHandler.DowngradeToPreviousStar(this);
        Assert.False(pelle.StatsHandler.SetStars(2));
        Assert.Equal(best, Powers(pelle));
        Assert.False(pelle.MergeableBehaviour.CanMergeWith(Named("pelle")));
    }

    [Fact]
    public void FieldPlayersMoveMergeAndSellKeepersStay()
    {
        var settings = ConfigurationService.Get<GameSettings>()[0];
        var (pelle, keeper) = (FootballerInfoFactory.CreateFootballerInfo(Named("pelle"), 1, 1), FootballerInfoFactory.CreateFootballerInfo(Named("ludo"), 1, 2));
        var node = new Node(typeof(IForwardNode));
        Assert.True(pelle.DraggableBehaviour.CanDrag() && pelle.SwappableBehaviour.CanSwapWith(node) && pelle.SellableBehaviour.CanSell());
        Assert.True(pelle.MergeableBehaviour.CanMergeWith(Named("pelle")) && !pelle.MergeableBehaviour.CanMergeWith(Named("kofo")));
        // The expected refund is worked out from the loaded settings and energy cost for one star,
        // so other table values do not break the test.
        Assert.Equal(settings.RefundOf(1, Named("pelle").GetFootballerInfoEntity().EnergyCost), pelle.SellableBehaviour.GetRefundValue());

        // The terms are joined by "or", so a single permission granted to the keeper fails the
        // assertion.
        Assert.False(keeper.DraggableBehaviour.CanDrag() || keeper.SwappableBehaviour.CanSwapWith(node) || keeper.MergeableBehaviour.CanMergeWith(Named("ludo")) || keeper.SellableBehaviour.CanSell());
        // The keeper was made with 2 stars and still reports 0, besides a refund of 0.
        Assert.Equal((0, 0, false), (keeper.SellableBehaviour.GetRefundValue(), keeper.StatsHandler.Stars, keeper.IsExhausted()));
        Assert.Equal([pelle], new FilterFootballersByMaxEnergyCost(3).ApplyFilter([keeper, pelle, FootballerInfoFactory.CreateFootballerInfo(Named("marlo"), 1, 0)]));
    }
}
