using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.Match.Modes;
using Game.Match.Server;
using Game.Progression;
using Game.Session;

namespace Game.Match.Phases;

/// <summary>The end of a match on a server: first the reward, then the result.</summary>
public sealed class PvPMatchFinishState(
    ZoStatesManager statesManager, IMatchExits exits, ZelmoraGameServer gameServer, GameplayNetworkManager gameplayNetworkManager,
    MatchRewardManager matchRewardManager, ProfileManager profileManager, GameNetworkManager gameNetworkManager, ExitMatchController exitMatchController)
    : MatchFinishState(statesManager, exits)
{
    public override async Task OnStateEnter()
    {
        // There is nothing left to leave.
        exitMatchController.ClosePopup().Forget();
        var result = GameplayManager.Instance?.ActiveGameplay?.GetMatchResultType() ?? MatchResultType.Draw;
        await base.OnStateEnter();
        var reward = await TryToClaimRewardAsync();
        // Levels are told by the profile alone. The menu will show them.
        gameNetworkManager.UpdateUserProfileAsync().Forget();
        gameServer.CloseConnection();
        // A lost line may lead to the login already.
        if (!IsInCharge) return;
        var data = new MatchEndWindowData(
            null, OnBack, OnReportPlayer, profileManager.GetLocalUserProfile(), profileManager.GetOpponentUserProfile(),
            result, reward);
        GameUIManager.Instance.EnterAsyncWithParameters<MatchEndWindow>(window => window.SetupAsync(data)).Forget();
    }

    /// <summary>A match that was called off pays nothing.</summary>
    private async Task<MatchRewardResult> TryToClaimRewardAsync()
    {
        if (gameplayNetworkManager.GameFinishedResponseHandler.LastReceivedGameFinishedEvent is not { } finished) return default;
        MatchAnalytics.AddToken(finished.RewardToken.ToBase64());
        try
        {
            return await matchRewardManager.TryToClaimRewardAsync(MatchAnalytics.Token, CancellationToken.None);
        }
        catch (Exception e)
        {
            Log.Exception(e, "claiming a match's reward");
            return default;
        }
    }

    private void OnReportPlayer() =>
        OberranEventFactory.ReportTicketEvent("match_end", profileManager.OpponentUserId, profileManager.GetOpponentUserProfile().UserName);
}
