using Game.Match.Board;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public interface IReadyRequestHandler
{
    /// <summary>Asks for the round to be played. A server that has seen every move needs neither half.</summary>
    void SendRequestForRound(Dictionary<int, FieldData> localPlayerFieldData, Dictionary<int, FieldData> opponentPlayerFieldData);
}

public sealed class PvPReadyRequestHandler(ZelmoraGameServer gameServer) : IReadyRequestHandler
{
    public void SendRequestForRound(Dictionary<int, FieldData> localPlayerFieldData, Dictionary<int, FieldData> opponentPlayerFieldData) =>
        gameServer.Send(new ReadyRequest());
}
