/*
 * Lets lessons and steps wait for a moment of the match. Each condition keeps nothing and looks
 * afresh at the active state, the open windows or the running gameplay whenever it is asked.
 */
using Foundation.Core;
using Foundation.Ui;
using Game.Match.Modes;
using Game.Match.Phases;

namespace Game.Tutorial;

/// <summary>The match waits between two rounds.</summary>
public sealed class IsInPauseState : TutorialConditionBase
{
    public override bool IsValid() => TutorialManager.Instance.Resolve<ZoStatesManager>().GetActiveState() is FTUEPauseState;
}

public sealed class IsInRoundResultState : TutorialConditionBase
{
    public override bool IsValid() => TutorialManager.Instance.Resolve<ZoStatesManager>().GetActiveState() is FTUERoundResultState;
}

public sealed class IsInMatchEndWindow : TutorialConditionBase
{
    public override bool IsValid() => GameUIManager.Instance.IsUIOpen(typeof(MatchEndWindow));
}

/// <summary>The match against the coach still has to be loaded.</summary>
public sealed class ShouldFTUEGameplayLoad : TutorialConditionBase
{
    /// <summary>
    /// Also true without a manager or an active gameplay, since null is not an FTUEGameplay.
    /// </summary>
    public override bool IsValid() => GameplayManager.Instance?.ActiveGameplay is not FTUEGameplay;
}
