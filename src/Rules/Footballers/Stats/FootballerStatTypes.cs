/*
 * Fixes, for each kind of stat, the base value, the rounding and the limits that Stat applies to a
 * calculated total. The Max stats are plain totals, while AttackPower, DefendPower and BlockPower
 * derive from ResourcedStat and also carry an amount that is spent.
 */
using Rules.Tables;

namespace Rules.Footballers;

// The stats of a footballer in a match. The settings tell at which power a footballer is spent.

public sealed class Star(int maxStars) : Stat(0, true, 0, maxStars);

public sealed class Level(int level) : Stat(level, true, 1, float.MaxValue);

public sealed class MaxAttackPower(int attack, GameSetting settings)
    : Stat(attack, true, settings.MinAttackPowerToExhaust, float.MaxValue);

public sealed class MaxDefendPower(int defense, GameSetting settings)
    : Stat(defense, true, settings.MinDefensePowerToExhaust, float.MaxValue);

public sealed class MaxBlockPower(int block) : Stat(block, true, 0, float.MaxValue);

public sealed class ShootPower(int shoot) : Stat(shoot, true, float.MinValue, float.MaxValue);

public sealed class EnergyCost(int cost) : Stat(cost, true, float.MinValue, float.MaxValue);

/// <summary>
/// The threshold from the settings is the lower cap, so IsMinimumValue turns true once the amount
/// has fallen to it.
/// </summary>
public sealed class AttackPower(int attack, GameSetting settings)
    : ResourcedStat(attack, true, settings.MinAttackPowerToExhaust, float.MaxValue);

public sealed class DefendPower(int defense, GameSetting settings)
    : ResourcedStat(defense, true, settings.MinDefensePowerToExhaust, float.MaxValue);

public sealed class BlockPower(int block) : ResourcedStat(block, true, float.MinValue, float.MaxValue);
