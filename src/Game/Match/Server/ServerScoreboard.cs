namespace Game.Match.Server;

/// <summary>The score as the player sees it.</summary>
public sealed class ServerScoreboard
{
    public int LocalPlayer { get; set; }
    public int Opponent { get; set; }
}
