using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public sealed class QuitRoomRequestHandler(ZelmoraGameServer gameServer)
{
    /// <summary>Gives the match up. It is over when the server says so.</summary>
    public void SendRequest() => gameServer.Send(new QuitRoomRequest());
}
