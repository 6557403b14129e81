using Rules.Footballers;
using Rules.Tables;

namespace Rules.Matches;

/// <summary>The powers of one field player: stars multiply them, a foreign line keeps only a part, duels spend them.</summary>
public sealed class FieldPowers
{
    private const string Penalty = "Penalty";

    private readonly FootballerMergeEntity merge;
    private readonly FootballerDebuffEntity debuff;
    private int stars;

    public FieldPowers(FootballerStat stats, int stars, FootballerMergeEntity merge, FootballerDebuffEntity debuff, GameSetting settings)
    {
        (this.merge, this.debuff) = (merge, debuff);
        MaxAttack = new MaxAttackPower(stats.Attack, settings);
        MaxDefend = new MaxDefendPower(stats.Defense, settings);
        Shoot = new ShootPower(stats.Shoot);
        Attack = new AttackPower(stats.Attack, settings);
        Defend = new DefendPower(stats.Defense, settings);
        SetStars(stars);
    }

    public MaxAttackPower MaxAttack { get; }
    public MaxDefendPower MaxDefend { get; }
    public ShootPower Shoot { get; }
    public AttackPower Attack { get; }
    public DefendPower Defend { get; }

    /// <summary>Each star multiplies what the former ones have made. What was spent is there again.</summary>
    public void SetStars(int count)
    {
        while (stars < count)
        {
            stars++;
            AddStar(MaxAttack, merge.Attack);
            AddStar(MaxDefend, merge.Defense);
            AddStar(Shoot, merge.Shoot);
        }
        for (; stars > count; stars--)
            foreach (var stat in (ReadOnlySpan<Stat>)[MaxAttack, MaxDefend, Shoot]) stat.RemoveModifiersBySource(SourceOf(stars));
        Refill();
    }

    public void StandOn(bool ownLine)
    {
        MaxAttack.RemoveModifiersBySource(Penalty);
        MaxDefend.RemoveModifiersBySource(Penalty);
        if (!ownLine)
        {
            MaxAttack.AddModifier(new StatModifier(-(1 - debuff.Attack), ModifierType.AdditivePercentage, Penalty));
            MaxDefend.AddModifier(new StatModifier(-(1 - debuff.Defense), ModifierType.AdditivePercentage, Penalty));
        }
        Refill();
    }

    public void Refill()
    {
        Attack.ResetTo(MaxAttack);
        Defend.ResetTo(MaxDefend);
    }

    /// <summary>What a duel costs, for the server and for every client: the carrier's attack and the challenger's defence power each lose the other.</summary>
    public static (int Attack, int Defend) AfterDuel(int attack, int defend) => (attack - defend, defend - attack);

    public static void Exchange(FieldPowers carrier, FieldPowers challenger) =>
        (carrier.Attack.CurrentValue, challenger.Defend.CurrentValue) = AfterDuel((int)carrier.Attack.CurrentValue, (int)challenger.Defend.CurrentValue);

    private void AddStar(Stat stat, float factor) =>
        stat.AddModifier(new StatModifier(factor - 1, ModifierType.MultiplicativePercentage, SourceOf(stars)));

    private static string SourceOf(int star) => $"star{star}";
}
