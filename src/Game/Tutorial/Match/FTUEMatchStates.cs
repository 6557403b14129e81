/*
 * Supplies the two states between which a tutorial round moves. The result state empties its
 * base's exit and announcer hooks, and when the round has been played it calls FTUEGameplay, which
 * switches to the pause state. That one adds no behaviour, so the transition out has to come from
 * elsewhere.
 */
using Foundation.Core;
using Game.Accounts;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;

namespace Game.Tutorial;

/// <summary>Shows a scripted round.</summary>
public sealed class FTUERoundResultState(
    ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, Team team, TimeBridge timeBridge, ProfileManager profileManager, ExitMatchController exitMatchController)
    : RoundResultState(statesManager, gameplayNetworkManager, team, timeBridge, profileManager, exitMatchController)
{
    protected override bool HasExit => false;

    protected override void OnExitButtonPressed() { }

    protected override void OnAnnouncerEnd() { }

    /// <summary>
    /// Needs FTUEGameplay as the active gameplay; with another kind the cast throws.
    /// </summary>
    protected override void OnRoundEventsHandledCustom() => ((FTUEGameplay)GameplayManager.Instance!.ActiveGameplay!).RoundEventsHandled();
}

/// <summary>The match waits between two rounds for the steps of the tutorial.</summary>
public sealed class FTUEPauseState(ZoStatesManager statesManager) : ZoState(statesManager);
