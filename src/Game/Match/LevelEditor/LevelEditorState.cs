/*
 * Starts the level editor's gameplay on entry and, on leaving, ends it only if no match has begun.
 * The gameplay thus outlives this state when the designer goes on to a match.
 */
using Engine;
using Foundation.Core;
using Game.Accounts;
using Game.Match.Modes;

namespace Game.Match.LevelEditor;

/// <summary>The designer chooses a stadium and looks at the decks.</summary>
public sealed class LevelEditorState(ZoStatesManager statesManager, ProfileManager profileManager) : ZoState(statesManager), IClosable
{
    /// <summary>
    /// Null also when another kind of gameplay is active, so leaving and going back then do
    /// nothing.
    /// </summary>
    private static LevelEditorGameplay? Editor => GameplayManager.Instance?.ActiveGameplay as LevelEditorGameplay;

    public override Task OnStateEnter()
    {
        profileManager.SetLocalProfileProvider();
        GameplayManager.Instance!.StartGame<LevelEditorGameplay>(null).Forget();
        return Task.CompletedTask;
    }

    public override Task OnStateExit()
    {
        if (Editor is { HasMatchBegun: false }) GameplayManager.Instance!.ExitGame(ExitReason.MatchFinished);
        return Task.CompletedTask;
    }

    public void RequestToExit() => Editor?.GoBack();
}
