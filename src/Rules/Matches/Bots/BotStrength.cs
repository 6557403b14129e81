namespace Rules.Matches;

/// <summary>How well a bot plays.</summary>
/// <param name="Name">For logs.</param>
/// <param name="Error">The share of moves that it chooses badly or leaves out.</param>
/// <param name="Arranges">The chance that it sorts its line-up.</param>
/// <param name="UsesRerolls">Asks for new cards.</param>
/// <param name="Sells">Makes room for better footballers.</param>
/// <param name="ReadsOpponent">Lines up against the opponent's last pitch.</param>
/// <param name="Saves">The gain for one energy below which it keeps the energy for later.</param>
public sealed record BotStrength(string Name, double Error, double Arranges, bool UsesRerolls, bool Sells, bool ReadsOpponent, double Saves)
{
    public static BotStrength Beginner { get; } = new("beginner", 0.5, 0.2, false, false, false, 0);
    public static BotStrength Regular { get; } = new("regular", 0.15, 0.8, true, false, false, 12);
    public static BotStrength Expert { get; } = new("expert", 0, 1, true, true, true, 28);
}
