using Engine;
using Game.Match.Modes;
using Game.Match.Playback;

namespace Game.Match.LevelEditor;

/// <summary>Chance decides the first round; later ones begin with the side that did not shoot, or with the other one than before.</summary>
public sealed class LevelEditorKickoffHandler : IKickoffHandler
{
    private int kickoffPlayer;

    public LevelEditorKickoffHandler() => ChooseInitialKickoffPlayer();

    public int GetKickoffPlayer() => kickoffPlayer;

    public void ChooseInitialKickoffPlayer() => kickoffPlayer = Chance.Below(2) == 0 ? Team.PlayerOneId : Team.PlayerTwoId;

    public void InvertKickoffPlayer() => kickoffPlayer = Team.GetOpponentTeamIdOf(kickoffPlayer);

    public void ChoosePlayerKickoff()
    {
        if (RoundEventManager.Instance?.CurrentActiveRoundEventHandler is ShootEventHandler shot) kickoffPlayer = (int)shot.GetPlayerID();
        InvertKickoffPlayer();
    }
}
