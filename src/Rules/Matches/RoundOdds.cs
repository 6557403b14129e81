namespace Rules.Matches;

/// <summary>The chances that powers give.</summary>
public static class RoundOdds
{
    /// <summary>That the carrier keeps the ball.</summary>
    /// <param name="tuning">The constants.</param>
    /// <param name="attack">The carrier's attack power.</param>
    /// <param name="defend">The challenger's defence power.</param>
    /// <param name="moreMen">The carrier's men on the line less the opponents'.</param>
    public static double Duel(Tuning tuning, int attack, int defend, int moreMen) => attack <= 0
        ? 0
        : Math.Clamp(0.5 + tuning.DuelSlope * (attack - defend) / (attack + defend) + tuning.Numbers * moreMen, 0, 1);

    /// <summary>What a shot has of the shoot power: less from afar.</summary>
    public static double Strength(Tuning tuning, double shoot, bool isOnAttackLine) => shoot * (isOnAttackLine ? 1 : tuning.LongShot);

    /// <summary>What a shot meets.</summary>
    /// <param name="tuning">The constants.</param>
    /// <param name="keeper">The block power of the keeper.</param>
    /// <param name="defenders">That of the defence line's footballers who have defence power left, together.</param>
    public static double Resistance(Tuning tuning, double keeper, double defenders) => keeper + tuning.Cover * defenders;

    /// <summary>That a shot is a goal.</summary>
    public static double Goal(Tuning tuning, double shoot, double block)
    {
        var (strength, resistance) = (Math.Pow(shoot, tuning.ShotPower), Math.Pow(block, tuning.ShotPower));
        return Math.Clamp(strength / (strength + resistance), tuning.GoalFloor, 1 - tuning.GoalFloor);
    }
}
