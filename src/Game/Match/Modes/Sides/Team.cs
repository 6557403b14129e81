namespace Game.Match.Modes;

public sealed class Team
{
    public const int PlayerOneId = 1, PlayerTwoId = 2;
    public int LocalTeam { get; private set; } = default!;
    public int OpponentTeam { get; private set; } = default!;
    public void SetTeams(int localTeamId, int opponentTeamId) { }
    public static int GetOpponentTeamIdOf(int thisTeamId) => default!;
    public int GetRandomTeam() => default!;
}
