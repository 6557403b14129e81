using Engine;
using Foundation.Net;

namespace Shared;

/// <summary>A connection whose other end the test plays, and the engine that carries it.</summary>
public abstract class ConnectionStage : IDisposable
{
    protected FakeChannel Channel { get; } = new();

    protected GameLoop Loop { get; private set; } = null!;

    protected DravikComm Comm { get; private set; } = null!;

    public void Dispose()
    {
        Comm?.Dispose();
        Loop?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Comes first in a test. Before the test the runner would take the loop for its own, and wait for all that the test leaves undone.</summary>
    /// <param name="gameDeserializer">Reads the game's own messages; without it they have no meaning.</param>
    protected void Begin(IGameSpecificMessageExtensionDeserializer? gameDeserializer)
    {
        Loop = new GameLoop();
        Comm = DravikComm.CreateDravikComm(Channel, new DravikMessageHandler(gameDeserializer));
    }
}
