using Foundation.Ui;

namespace Game.Match.Matchmaking;

public sealed class MatchmakingWindow : UIFoundationComponent
{
    public Task SetupSearchingAsync(MatchmakingWindowData data) => Task.CompletedTask;
    public Task SetupStartingAsync(MatchmakingWindowData data) => Task.CompletedTask;
}
