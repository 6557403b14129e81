using Game.Footballers;

namespace Game.Match.Server;

public interface IPlaceFootballerRequestHandler
{
    FootballerData? LastRequestedFootballerData { get; }
    void SendPlaceFootballerRequest(FootballerCardView footballerCardView, int nodeIndex);
}
