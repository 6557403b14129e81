/*
 * Closes the tutorial match with the usual end window, filled from local data. On entry the base
 * state runs first, then the window data is put together from both profiles, the result of the
 * active gameplay and a reward built from two configuration values. Those values are only shown
 * here, not credited.
 */
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Progression;
using Rigward;
using Rules.Tables;
using Rules.Wyx;

namespace Game.Tutorial;

/// <summary>The coach is beaten. What it brings is paid at home, by a step of the tutorial.</summary>
public sealed class FTUEMatchFinishState(ZoStatesManager statesManager, IMatchExits exits, ProfileManager profileManager) : MatchFinishState(statesManager, exits)
{
    /// <summary>
    /// Read when the state is constructed; without this tier in the table First throws there, not
    /// on entry.
    /// </summary>
    private readonly uint prizeRoadPoints = (uint)ConfigurationService.Get<PrizeRoadTiers>().Values
        .First(tier => tier is { PrizeRoadId: "reward_progression", TierId: 1 }).NeededPoints;
    private readonly int coins = ConfigurationService.Get<BundleProducts>()[new BundleProducts.Key("Tier1WinBundle", "coin", "amount")].Value;

    public override async Task OnStateEnter()
    {
        await base.OnStateEnter();
        var data = new MatchEndWindowData(
            null, OnBack, null, profileManager.GetLocalUserProfile(), profileManager.GetOpponentUserProfile(),
            GameplayManager.Instance!.ActiveGameplay!.GetMatchResultType(), GetMatchRewardResult());
        // Not awaited, so entering the state does not wait for the window.
        GameUIManager.Instance.EnterAsyncWithParameters<MatchEndWindow>(window => window.SetupAsync(data)).Forget();
        PuppetsMaster.Instance?.Complete();
    }

    private MatchRewardResult GetMatchRewardResult() => new(true, new MatchRewardCollectedResult { PrizeRoadPoints = prizeRoadPoints, Coins = coins });
}
