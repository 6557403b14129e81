using Game.Match.Board;
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface IReadyResponseHandler : IDisposable;

/// <summary>Hears who is ready. The opponent's line-up is told when the preparation ends, before that the one of the last round; it shows when the round is played.</summary>
public sealed class PvPReadyResponseHandler : PvPResponseHandler, IReadyResponseHandler
{
    private readonly Team team;

    public PvPReadyResponseHandler(ZelmoraGameServer gameServer, Team team)
    {
        this.team = team;
        Listen<ReadyResponse>(gameServer, OnReadyResponse);
    }

    public event Action? OnOpponentReady;

    public event Action? OnLocalReady;

    private void OnReadyResponse(ReadyResponse response)
    {
        if (IsOpponentReadyResponse(response))
        {
            OnOpponentReady?.Invoke();
            ((PvPFieldDataHandler)Field.FieldDataHandler).ParseOpponentFieldData((int)response.TeamState.GoalkeeperId, response.TeamState.Footballers);
            return;
        }
        Player.ToggleIsReady(true);
        OnLocalReady?.Invoke();
    }

    private bool IsOpponentReadyResponse(ReadyResponse response) => response.PlayerId == team.OpponentTeam;
}
