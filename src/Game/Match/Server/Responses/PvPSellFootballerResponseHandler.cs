namespace Game.Match.Server;

public interface ISellFootballerResponseHandler : IDisposable;
