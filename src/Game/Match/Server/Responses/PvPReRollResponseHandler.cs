namespace Game.Match.Server;

public interface IReRollResponseHandler : IDisposable;
