using Engine;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public interface IReRollRequestHandler
{
    void SendRequestForReRoll();
}

public sealed class PvPReRollRequestHandler(ZelmoraGameServer gameServer) : IReRollRequestHandler
{
    /// <summary>So long after the button was pressed the window turns the new cards over, whether they have come or not.</summary>
    public const double SecondsUntilShown = 0.4;

    private readonly Queue<double> unanswered = [];

    public void SendRequestForReRoll()
    {
        unanswered.Enqueue(Time.Now);
        gameServer.Send(new RerollHandRequest());
    }

    /// <returns>Whether the window has shown the hand without waiting for the answer.</returns>
    internal bool TakeAnswered() => Time.Now - unanswered.Dequeue() >= SecondsUntilShown;
}
