using Engine;
using Rules.Tables;

namespace Game.Footballers;

/// <summary>What a card tells of its footballer.</summary>
public sealed class FootballerCardViewData
{
    public required string FootballerName { get; init; }
    public required FootballerCardStatsViewData FootballerCardStats { get; init; }
    public required int Level { get; init; }

    /// <summary>0 for keepers.</summary>
    public required float EnergyCost { get; init; }

    /// <summary>"goalkeeper", "defender", "midfielder" or "forward".</summary>
    public required string FootballerType { get; init; }

    public Picture? PositionIcon => GameLoop.Current.Assets.Load<Picture>($"pictures/icons#i-{FootballerType}").Result;

    public required string Country { get; init; }
    public required Picture? Icon { get; init; }
    public required Picture? Flag { get; init; }
    public required bool IsOwned { get; init; }

    /// <summary>"common", "rare", "epic" or "legendary".</summary>
    public required string Rarity { get; init; }
}

/// <summary>The powers of a footballer, or what a level adds to them.</summary>
public readonly record struct FootballerCardStatsViewData(float OffensivePower, float DefensivePower, float BlockPower, float ShootPower)
{
    public FootballerCardStatsViewData(FootballerStat row) : this(row.Attack, row.Defense, row.Block, row.Shoot) { }

    public static FootballerCardStatsViewData operator -(FootballerCardStatsViewData more, FootballerCardStatsViewData less) => new(
        more.OffensivePower - less.OffensivePower, more.DefensivePower - less.DefensivePower, more.BlockPower - less.BlockPower, more.ShootPower - less.ShootPower);
}
