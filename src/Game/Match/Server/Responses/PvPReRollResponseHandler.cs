/*
 * Applies the answer to a reroll: counts it, and takes over energy and hand from the server. A
 * refusal changes nothing but the queue of requests.
 */
using Game.Match.Modes;
using Game.Progression;
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface IReRollResponseHandler : IDisposable;

public sealed class PvPReRollResponseHandler : PvPResponseHandler, IReRollResponseHandler
{
    private readonly PvPReRollRequestHandler requests;

    public PvPReRollResponseHandler(ZelmoraGameServer gameServer, PvPReRollRequestHandler requests)
    {
        this.requests = requests;
        Listen<RerollHandResponse>(gameServer, OnRerollResponse);
    }

    private void OnRerollResponse(RerollHandResponse response)
    {
        // Taken before the refusal check to keep the queue in step. Pressed at 10.0 and answered
        // at 10.5, the answer is late, since 0.5 is at least 0.4, and the hand must be refreshed
        // here.
        var isLate = requests.TakeAnswered();
        if (response.Success is not { } success) return;
        MatchAnalytics.AddReRoll(CurrentRound);
        ReRollManager.Instance!.ReRollPressed();
        Energy.SetEnergy((int)success.UpdatedEnergy);
        Player.SetNewHandAfterReroll(success.UpdatedHand.ConvertUIntToInt());
        if (isLate) Player.RefreshHand();
    }
}
