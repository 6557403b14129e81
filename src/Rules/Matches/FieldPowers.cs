using Rules.Footballers;
using Rules.Tables;

namespace Rules.Matches;

/// <summary>The powers of one field player: stars multiply them, a foreign line keeps only a part, duels spend them.</summary>
public sealed class FieldPowers
{
    private const string Penalty = "Penalty";

    private readonly MaxAttackPower maxAttack;
    private readonly MaxDefendPower maxDefend;
    private readonly FootballerDebuffEntity debuff;

    public FieldPowers(FootballerStat stats, int stars, FootballerMergeEntity merge, FootballerDebuffEntity debuff, GameSetting settings)
    {
        this.debuff = debuff;
        maxAttack = new MaxAttackPower(stats.Attack, settings);
        maxDefend = new MaxDefendPower(stats.Defense, settings);
        Shoot = new ShootPower(stats.Shoot);
        Attack = new AttackPower(stats.Attack, settings);
        Defend = new DefendPower(stats.Defense, settings);
        for (var star = 1; star <= stars; star++)
        {
            AddStar(maxAttack, merge.Attack, star);
            AddStar(maxDefend, merge.Defense, star);
            AddStar(Shoot, merge.Shoot, star);
        }
        Refill();
    }

    public ShootPower Shoot { get; }
    public AttackPower Attack { get; }
    public DefendPower Defend { get; }

    public void StandOn(bool ownLine)
    {
        maxAttack.RemoveModifiersBySource(Penalty);
        maxDefend.RemoveModifiersBySource(Penalty);
        if (!ownLine)
        {
            maxAttack.AddModifier(new StatModifier(-(1 - debuff.Attack), ModifierType.AdditivePercentage, Penalty));
            maxDefend.AddModifier(new StatModifier(-(1 - debuff.Defense), ModifierType.AdditivePercentage, Penalty));
        }
        Refill();
    }

    /// <summary>A duel: both powers are read first, then each loses the other.</summary>
    public static void Exchange(FieldPowers carrier, FieldPowers challenger)
    {
        var (attack, defend) = (carrier.Attack.CurrentValue, challenger.Defend.CurrentValue);
        carrier.Attack.CurrentValue = attack - (int)defend;
        challenger.Defend.CurrentValue = defend - (int)attack;
    }

    private static void AddStar(Stat stat, float factor, int star) =>
        stat.AddModifier(new StatModifier(factor - 1, ModifierType.MultiplicativePercentage, $"star{star}"));

    private void Refill()
    {
        Attack.ResetTo(maxAttack);
        Defend.ResetTo(maxDefend);
    }
}
