/*
 * Gathers one match's figures in a single static record, which the Add methods fill until
 * StartTracking puts an empty one in its place. StartTracking has to run before a match's first
 * note, or its rounds land in the record before. Results, footballers and goal attempts get an
 * entry per call, repeated ones included.
 */
namespace Game.Progression;

/// <summary>Notes how the current match goes. Its record travels with the claim of the reward.</summary>
public static class MatchAnalytics
{
    public static TokenInfo Token { get; private set; } = new();

    /// <summary>
    /// A new object, not a cleared one: a record already handed over for claiming keeps its
    /// contents.
    /// </summary>
    public static void StartTracking() => Token = new TokenInfo();

    public static void AddToken(string rewardToken) => Token.RewardToken = rewardToken;

    public static void AddRoundResult(int roundNumber, OutcomeInternal outcome) => Token.RoundResults.Add(new RoundResultInternal(roundNumber, outcome));

    public static void AddFootballerUsed(int footballerId, string position, int round, int stars) =>
        Token.FootballersUsed.Add(new FootballerUsedInternal(footballerId, round, position, stars));

    public static void AddMerge(int round) => ManagementOf(round).Merge++;

    public static void AddReRoll(int round) => ManagementOf(round).ReRoll++;

    public static void AddSell(int round) => ManagementOf(round).Sell++;

    public static void AddGoalAttempt(int round, bool attempt) => Token.GoalAttempt.Add(new GoalAttemptInternal(round, attempt));

    /// <summary>
    /// Creates the round's counters on first use, so a round without merge, reroll or sale has no
    /// entry. The first AddMerge(3) stores Round 3 with Merge 1, the next one raises it to 2.
    /// </summary>
    private static FootballerManagementInternal ManagementOf(int round)
    {
        if (!Token.FootballerManagement.TryGetValue(round, out var management))
            Token.FootballerManagement[round] = management = new FootballerManagementInternal { Round = round };
        return management;
    }
}
