namespace Game.Match.Server;

public interface IReRollRequestHandler
{
    void SendRequestForReRoll();
}
