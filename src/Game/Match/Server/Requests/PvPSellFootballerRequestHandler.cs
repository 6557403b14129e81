namespace Game.Match.Server;

public interface ISellFootballerRequestHandler
{
    int LastNodeIdRequestForSell { get; }
    void SendSellFootballerRequest(int footballerId, int nodeIndex);
}
