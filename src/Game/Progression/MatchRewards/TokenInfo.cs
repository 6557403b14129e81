namespace Game.Progression;

/// <summary>What the server hears of a match when its reward is claimed. Stored until then: the names are those of the stored form.</summary>
public sealed class TokenInfo
{
    /// <summary>As Base64.</summary>
    public string RewardToken { get; set; } = "";

    /// <summary>How often the server has asked to try again.</summary>
    public int ClaimAttempts { get; set; }

    /// <summary>The player kicked off in the first round.</summary>
    public bool StartedMatch { get; set; }

    public List<RoundResultInternal> RoundResults { get; set; } = [];
    public List<FootballerUsedInternal> FootballersUsed { get; set; } = [];

    /// <summary>By round.</summary>
    public OrderedDictionary<int, FootballerManagementInternal> FootballerManagement { get; set; } = [];

    public List<GoalAttemptInternal> GoalAttempt { get; set; } = [];
}

public sealed record RoundResultInternal(int Round, OutcomeInternal Outcome);

/// <param name="Position">The number of his node.</param>
public sealed record FootballerUsedInternal(int FootballerId, int Round, string Position, int Stars);

/// <summary>How often the player merged, changed his hand and sold in a round.</summary>
public sealed class FootballerManagementInternal
{
    public int Round { get; set; }
    public int Merge { get; set; }
    public int ReRoll { get; set; }
    public int Sell { get; set; }
}

/// <param name="Attempt">The player's side had the round's shot.</param>
public sealed record GoalAttemptInternal(int Round, bool Attempt);

/// <summary>The numbers are the protocol's.</summary>
public enum OutcomeInternal { Win, Loss, Draw, Quit }
