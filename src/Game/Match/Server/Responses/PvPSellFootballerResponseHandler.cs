/*
 * Settles the server's answers to sales. Each answer is paired with the node that the request
 * handler gives out; a success is then carried out on the local field, and anything else goes to
 * GiveBack with that node.
 */
using Game.Progression;
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface ISellFootballerResponseHandler : IDisposable;

public sealed class PvPSellFootballerResponseHandler : PvPResponseHandler, ISellFootballerResponseHandler
{
    private readonly PvPSellFootballerRequestHandler requests;

    public PvPSellFootballerResponseHandler(ZelmoraGameServer gameServer, PvPSellFootballerRequestHandler requests)
    {
        // Set before listening, because the listener needs it.
        this.requests = requests;
        Listen<SellFootballerResponse>(gameServer, OnSellFootballerResponse);
    }

    private void OnSellFootballerResponse(SellFootballerResponse response)
    {
        // Taken before the outcome is looked at, so that a refusal uses up its request too.
        var node = requests.TakeAnswered();
        if (response.Success is { } success) Sell(node, (int)success.UpdatedEnergy);
        else GiveBack(node);
    }

    private static void Sell(int nodeIndex, int energy)
    {
        MatchAnalytics.AddSell(CurrentRound);
        Energy.SetEnergy(energy);
        Nodes.SetNodeLocked(nodeIndex, false);
        Field.RemoveFootballerFromNode(Nodes.IndexToNode(nodeIndex)!);
    }
}
