/*
 * Builds the claim request from a match's record, list by list, and leaves the record as it is, so
 * that a retry can convert it again. Outcomes are cast by number: Draw is 2 here and goes out as
 * the protocol's 2, so reordering either enum would report wrong results.
 */
using Google.Protobuf;
using Zelmora.Dravik.UserProto;
using Outcome = Zelmora.Dravik.UserProto.RoundResult.Types.RoundOutcome;

namespace Game.Progression;

/// <summary>Turns a match's record into the claim that the server understands.</summary>
public static class MatchTokenParser
{
    /// <summary>
    /// Throws a FormatException when the token is not Base64. The management dictionary's keys are
    /// dropped, as each value carries its own round.
    /// </summary>
    public static CollectMatchRewardRequest Convert(TokenInfo tokenInfo) => new()
    {
        RewardToken = ByteString.FromBase64(tokenInfo.RewardToken),
        StartedMatch = tokenInfo.StartedMatch,
        RoundsResult = { tokenInfo.RoundResults.Select(r => new RoundResult { Round = r.Round, Outcome = (Outcome)r.Outcome }) },
        FootballersUsed =
        {
            tokenInfo.FootballersUsed.Select(f => new FootballerUsed { Round = f.Round, FootballerId = f.FootballerId, Position = f.Position, Stars = f.Stars }),
        },
        FootballersManagement =
        {
            tokenInfo.FootballerManagement.Values.Select(m => new FootballerManagement { Round = m.Round, Merge = m.Merge, Sell = m.Sell, Reroll = m.ReRoll }),
        },
        GoalAttempt = { tokenInfo.GoalAttempt.Select(g => new GoalAttempt { Round = g.Round, Attempt = g.Attempt }) },
    };
}
