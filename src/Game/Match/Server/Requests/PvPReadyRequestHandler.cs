using Game.Match.Board;

namespace Game.Match.Server;

public interface IReadyRequestHandler
{
    void SendRequestForRound(Dictionary<int, FieldData>? localPlayerFieldData, Dictionary<int, FieldData>? opponentPlayerFieldData);
}
