using Engine;
using Game.Match.Modes;
using Game.Match.Playback;

namespace Game.Match.LevelEditor;

/// <summary>Chance decides the first round; later ones begin with the side that did not shoot, or with the other one than before.</summary>
public sealed class LevelEditorKickoffHandler : IKickoffHandler
{
    private int kickoffPlayer = Chance.Below(2) == 0 ? Team.PlayerOneId : Team.PlayerTwoId;

    public int GetKickoffPlayer() => kickoffPlayer;

    public void ChoosePlayerKickoff() => kickoffPlayer = Team.GetOpponentTeamIdOf(
        RoundEventManager.Instance?.CurrentActiveRoundEventHandler is ShootEventHandler shot ? (int)shot.GetPlayerID() : kickoffPlayer);
}
