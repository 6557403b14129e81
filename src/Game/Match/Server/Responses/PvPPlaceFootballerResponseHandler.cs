namespace Game.Match.Server;

public interface IPlaceFootballerResponseHandler : IDisposable;
