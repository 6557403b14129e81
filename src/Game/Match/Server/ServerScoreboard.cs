namespace Game.Match.Server;

public sealed class ServerScoreboard
{
    public int LocalPlayer { get; set; } = default!;
    public int Opponent { get; set; } = default!;
}
