using Engine;
using Game.Match.Pitch;

namespace Game.Match.Matchmaking;

/// <summary>What every match is made of is read piece by piece while the player waits for one: all at once, it would stop the picture for a moment.</summary>
internal static class MatchContent
{
    private const double Pause = 0.1;

    /// <summary>Each holds those before it.</summary>
    private static readonly string[] Templates =
    [
        "footballers/model", "rigward/puppet", "match/footballer", "pitch/stage", "match/stadium", "match/scene-1", "match/scene-5",
        "windows/preparation-phase", "windows/resolution-phase",
    ];

    private static bool isRead;

    public static async Task ReadAheadAsync(CancellationToken cancellation)
    {
        if (isRead) return;
        PaintedTextures.PaintAhead();
        foreach (var template in Templates)
        {
            await Wait.Seconds(Pause, cancellation);
            GameLoop.Current.Assets.Load<Template>(template);
        }
        isRead = true;
    }
}
