using Engine;

namespace Game.Match.Modes;

/// <summary>Which of the match's two players sits at this device. 0 until a match begins.</summary>
public sealed class Team
{
    public const int PlayerOneId = 1, PlayerTwoId = 2;

    public int LocalTeam { get; private set; }

    public int OpponentTeam { get; private set; }

    public static int GetOpponentTeamIdOf(int thisTeamId) => thisTeamId == PlayerOneId ? PlayerTwoId : PlayerOneId;

    public void SetTeams(int localTeamId, int opponentTeamId) => (LocalTeam, OpponentTeam) = (localTeamId, opponentTeamId);

    /// <summary>Either, with equal chance.</summary>
    public int GetRandomTeam() => Chance.Below(2) == 0 ? LocalTeam : OpponentTeam;
}
