using System.Globalization;
using Game.Progression;
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

/// <summary>Keeps how the last round went.</summary>
public interface IRoundEvaluationResponseHandler : IDisposable
{
    event Action? OnRoundEventsReceived;
    RoundEvent[]? LastReceivedRoundEvents { get; }

    /// <summary>The score after the round.</summary>
    ServerScoreboard? LastReceivedScoreboard { get; }

    /// <summary>The last one that has been played; 0 before the first, null where the next one waits until this has been shown.</summary>
    int? LastPlayedRound => null;
}

public sealed class PvPRoundResultResponseHandler : PvPResponseHandler, IRoundEvaluationResponseHandler
{
    private readonly Team team;

    public PvPRoundResultResponseHandler(ZelmoraGameServer gameServer, Team team)
    {
        this.team = team;
        Listen<RoundResult>(gameServer, OnRoundResult);
    }

    public event Action? OnRoundEventsReceived;

    /// <summary>Each round has one result.</summary>
    public int? LastPlayedRound { get; private set; } = 0;

    public RoundEvent[]? LastReceivedRoundEvents { get; private set; }

    public ServerScoreboard? LastReceivedScoreboard { get; private set; }

    private void OnRoundResult(RoundResult result)
    {
        LastPlayedRound++;
        LastReceivedRoundEvents = [.. result.Events];
        HandleMatchAnalytics();
        StoreScoreboard(result.Scoreboard);
        OnRoundEventsReceived?.Invoke();
    }

    /// <summary>Asks the pitch: the field data knows the line-up only when the player has pressed READY, and his time may have been over before.</summary>
    private static void HandleMatchAnalytics()
    {
        if (!IsPitchReady) return;
        foreach (var node in Nodes.GetAllNodesWithFootballers(isOpponent: false, []))
        {
            var footballer = node.AvatarInNode!;
            MatchAnalytics.AddFootballerUsed(footballer.Footballer.Id, node.Index.ToString(CultureInfo.InvariantCulture), CurrentRound, footballer.StatsHandler.Stars);
        }
    }

    private void StoreScoreboard(Scoreboard score)
    {
        var (one, two) = ((int)score.Player1, (int)score.Player2);
        LastReceivedScoreboard = team.LocalTeam == Team.PlayerOneId
            ? new ServerScoreboard { LocalPlayer = one, Opponent = two }
            : new ServerScoreboard { LocalPlayer = two, Opponent = one };
    }
}
