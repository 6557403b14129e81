namespace Rules.Matches;

/// <summary>What the server decides beyond the tables. docs/match.md says what each does to the game.</summary>
public sealed record Tuning
{
    /// <summary>Seconds for which the server waits, beyond the time to prepare, until a new pitch is on the players' screens. Who needs longer has less time.</summary>
    public const int PitchDelay = 4;

    /// <summary>The carrier keeps the ball with the chance 1/2 + slope x (A - D) / (A + D).</summary>
    public double DuelSlope { get; init; } = 4;

    /// <summary>Added to that chance for every man more around the ball, taken for every man less.</summary>
    public double Numbers { get; init; } = 0.06;

    /// <summary>The chance of a goal is S^p / (S^p + B^p).</summary>
    public double ShotPower { get; init; } = 3;

    /// <summary>The share of the block power of defenders who still stand that helps the keeper.</summary>
    public double Cover { get; init; } = 0.3;

    /// <summary>The share of his shoot power that a footballer has outside the attack line.</summary>
    public double LongShot { get; init; } = 0.8;

    /// <summary>A free midfielder tries it from there.</summary>
    public double LongShotChance { get; init; } = 0.12;

    /// <summary>A defender looks for a forward first.</summary>
    public double LongBallChance { get; init; } = 0.2;

    /// <summary>Another man challenges a carrier who has beaten the first.</summary>
    public double SecondManChance { get; init; } = 0.15;

    /// <summary>Another man challenges whoever has just won the ball.</summary>
    public double PressChance { get; init; } = 0.4;

    /// <summary>The carrier plays the ball across before he is challenged.</summary>
    public double SwitchChance { get; init; } = 0.2;

    /// <summary>A carrier who can beat the next man goes on alone.</summary>
    public double SoloChance { get; init; } = 0.15;

    /// <summary>The same for a forward who has the ball in midfield.</summary>
    public double DribbleChance { get; init; } = 0.5;

    /// <summary>No shot is hopeless, none is certain.</summary>
    public double GoalFloor { get; init; } = 0.08;

    /// <summary>More energy for the side that is behind.</summary>
    public int TrailingEnergy { get; init; } = 1;

    /// <summary>Cards of each field player in the match deck.</summary>
    public int CopiesPerFootballer { get; init; } = 4;

    public int FirstRoundMaxCost { get; init; } = 3;
}
