namespace Game.Match.Server;

public interface IMoveFootballerRequestHandler
{
    void SendMoveFootballerRequest(int footballerId, int fromNodeIndex, int toNodeIndex);
}
