/*
 * Checks the arithmetic of stats: how modifiers combine, how spendable values are rounded and
 * limited, and how stars, positions and duels change a footballer's powers. The helpers at the end
 * build the powers from small JSON rows through the real table reader, so the numbers can be
 * chosen freely and do not depend on the game's tables.
 */
using Rules.Configuration;
using Rules.Footballers;
using Rules.Matches;
using Rules.Tables;

namespace Rules.Tests;

public class StatTests
{
    /// <summary>
    /// The total works out as (10 + 2) × 1.5 × 1.1 × 1.1 + 3 = 24.78, told as 25.
    /// </summary>
    [Fact]
    public void ModifiersApplyByType()
    {
        var stat = new EnergyCost(10);
        Assert.True(stat.AddModifier(
            new(3, ModifierType.NonScaledFlat, "a"), new(2, ModifierType.ScaledFlat, "a"), new(0.5f, ModifierType.AdditivePercentage, "a"),
            new(0.1f, ModifierType.MultiplicativePercentage, "a"), new(0.1f, ModifierType.MultiplicativePercentage, "b")));
        // No modifier has this source either time. The result is true before TotalValue is read
        // and false after it, so it does not tell whether something was removed.
        Assert.True(stat.RemoveModifiersBySource("none"));
        Assert.Equal(25, stat.TotalValue);
        Assert.False(stat.RemoveModifiersBySource("none"));

        stat.AddModifier(new StatModifier(7, ModifierType.Overridden, "c"));
        Assert.Equal(7, stat.TotalValue);
        stat.RemoveModifiersBySource("c");
        // An override of 0 counts as none, so the total is 25 again.
        stat.AddModifier(new StatModifier(0, ModifierType.Overridden, "c"));
        Assert.Equal(25, stat.TotalValue);
    }

    /// <summary>
    /// The base value 0 is told as it is until a modifier is added; even one worth 0 then brings
    /// the level to 1.
    /// </summary>
    [Fact]
    public void AFreshStatTellsItsBaseValue()
    {
        var level = new Level(0);
        Assert.Equal(0, level.TotalValue);
        level.AddModifier(new StatModifier(0, ModifierType.ScaledFlat, "a"));
        Assert.Equal(1, level.TotalValue);
    }

    /// <summary>
    /// Halves go to the even neighbour here, 5.5 to 6 and 4.5 to 4, and the result stays between 0
    /// and the total of 10.
    /// </summary>
    [Theory]
    [InlineData(5.5f, 6)]
    [InlineData(4.5f, 4)]
    [InlineData(-3, 0)]
    [InlineData(12, 10)]
    public void WhatIsSpentStaysWithinItsLimits(float written, float read)
    {
        var attack = new AttackPower(10, new GameSetting()) { CurrentValue = written };
        Assert.Equal(read, attack.CurrentValue);
        Assert.Equal(read == 0, attack.IsMinimumValue);
    }

    [Fact]
    public void StarsPositionsAndDuelsChangeThePowers()
    {
        var twoStars = Powers(100, 100, stars: 2);
        Assert.Equal((144, 121, 23), (twoStars.Attack.CurrentValue, twoStars.Defend.CurrentValue, twoStars.Shoot.TotalValue));
        twoStars.StandOn(ownLine: false);
        Assert.Equal((108, 61), (twoStars.Attack.CurrentValue, twoStars.Defend.CurrentValue));
        twoStars.StandOn(ownLine: true);
        Assert.Equal((144, 121), (twoStars.Attack.CurrentValue, twoStars.Defend.CurrentValue));

        var (owner, stealer) = (Powers(7, 9), Powers(8, 5));
        // The owner's attack and the stealer's defence wear each other down: 7 - 5 leaves 2, and 5
        // - 7 stops at 0. The other two powers stay untouched.
        FieldPowers.Exchange(owner, stealer);
        Assert.Equal((2, 9), (owner.Attack.CurrentValue, owner.Defend.CurrentValue));
        Assert.Equal((8, 0), (stealer.Attack.CurrentValue, stealer.Defend.CurrentValue));
        Assert.True(stealer.Defend.IsMinimumValue && !stealer.Attack.IsMinimumValue);
    }

    private static FieldPowers Powers(int attack, int defense, int stars = 0) => new(
        Row<FootballerStats, FootballerStat>($$"""{"attack":{{attack}},"defense":{{defense}},"shoot":10}"""), stars,
        Row<FootballerMerge, FootballerMergeEntity>("""{"attack":1.2,"defense":1.1,"shoot":1.5}"""),
        Row<FootballerDebuff, FootballerDebuffEntity>("""{"attack":0.75,"defense":0.5}"""), new GameSetting());

    /// <summary>
    /// The key type differs between tables, so the rows are reached through the untyped
    /// IDictionary. Single makes sure that the text gave exactly one row.
    /// </summary>
    private static R Row<T, R>(string text) where T : class, ITable =>
        ((System.Collections.IDictionary)JsonTableReader.Read(TableRuntimeInfo.GetTableRuntimeFromType(typeof(T))!, $"[{text}]")).Values.Cast<R>().Single();
}
