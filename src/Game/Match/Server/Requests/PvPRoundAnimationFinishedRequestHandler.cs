using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public interface IRoundAnimationFinishedRequestHandler
{
    /// <summary>The player has seen the round to its end.</summary>
    void SendRoundAnimationFinished();
}

public sealed class PvPRoundAnimationFinishedRequestHandler(ZelmoraGameServer gameServer) : IRoundAnimationFinishedRequestHandler
{
    public void SendRoundAnimationFinished() => gameServer.Send(new RoundAnimationFinished());
}
