using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface IReadyResponseHandler : IDisposable;

/// <summary>
/// Hears who is ready. While the preparation lasts, the server tells the opponent's line-up of the last round; then the new one, which shows when the round is played.
/// </summary>
public sealed class PvPReadyResponseHandler : PvPResponseHandler, IReadyResponseHandler
{
    private readonly Team team;

    /// <summary>Null until he is ready for the round.</summary>
    private TeamState? opponentsLineUp;

    public PvPReadyResponseHandler(ZelmoraGameServer gameServer, Team team)
    {
        this.team = team;
        Listen<ReadyResponse>(gameServer, OnReadyResponse);
    }

    public event Action? OnOpponentReady;

    public event Action? OnLocalReady;

    /// <summary>He may be so before the player sees his own pitch.</summary>
    public bool IsOpponentReady => opponentsLineUp is not null;

    /// <summary>Nobody is ready for the next round yet.</summary>
    public void Reset() => opponentsLineUp = null;

    /// <summary>For a pitch that was not there yet when the opponent was ready.</summary>
    public void TakeOpponentsLineUp()
    {
        if (IsPitchReady && opponentsLineUp is { } told) ((PvPFieldDataHandler)Field.FieldDataHandler).ParseOpponentFieldData((int)told.GoalkeeperId, told.Footballers);
    }

    private void OnReadyResponse(ReadyResponse response)
    {
        if (IsOpponentReadyResponse(response))
        {
            opponentsLineUp = response.TeamState;
            OnOpponentReady?.Invoke();
            TakeOpponentsLineUp();
            return;
        }
        if (IsPitchReady) Player.ToggleIsReady(true);
        OnLocalReady?.Invoke();
    }

    private bool IsOpponentReadyResponse(ReadyResponse response) => response.PlayerId == team.OpponentTeam;
}
