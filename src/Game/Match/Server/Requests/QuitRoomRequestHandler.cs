namespace Game.Match.Server;

public sealed class QuitRoomRequestHandler
{
    public void SendRequest() { }
}
