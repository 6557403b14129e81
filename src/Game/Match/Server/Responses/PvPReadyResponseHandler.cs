namespace Game.Match.Server;

public interface IReadyResponseHandler : IDisposable;

public sealed class PvPReadyResponseHandler : IReadyResponseHandler
{
    public event Action? OnOpponentReady { add { } remove { } }
    public event Action? OnLocalReady { add { } remove { } }
    public void Dispose() { }
}
