/*
 * Moves the match to another FTUE state through the ZoStatesManager. Three of the steps end as
 * soon as they have asked for the transition; the one to the preparation also waits for its
 * window.
 */
using Foundation.Core;
using Foundation.Ui;
using Game.Match.Phases;

namespace Game.Tutorial;

public sealed class TransitionToFTUEPreparationStateStep : TutorialStep
{
    protected override Task CustomExecuteTask(CancellationToken cancellation)
    {
        Resolve<ZoStatesManager>().TransitionTo<FTUEPreparationState>(state => state.Initialize(Resolve<FTUEKickoffHandler>()));
        // Later steps take the window from OpenWindow.Preparation, which throws until it is there.
        return GameUIManagerExtensions.WaitForWindowOpenAsync(typeof(PreparationPhaseWindow), cancellation);
    }
}

public sealed class TransitionToRoundResultStateStep : InstantStep
{
    protected override void Execute() => Resolve<ZoStatesManager>().TransitionTo<FTUERoundResultState>();
}

public sealed class TransitionToFTUEPauseStateStep : InstantStep
{
    protected override void Execute() => Resolve<ZoStatesManager>().TransitionTo<FTUEPauseState>();
}

public sealed class TransitionToFTUEMatchFinishStateStep : InstantStep
{
    protected override void Execute() => Resolve<ZoStatesManager>().TransitionTo<FTUEMatchFinishState>();
}
