namespace Game.Match.Server;

public interface IMoveFootballerResponseHandler : IDisposable;
