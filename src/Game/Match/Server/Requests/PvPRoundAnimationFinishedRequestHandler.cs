namespace Game.Match.Server;

public interface IRoundAnimationFinishedRequestHandler
{
    void SendRoundAnimationFinished();
}
