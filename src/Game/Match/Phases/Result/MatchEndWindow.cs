using Foundation.Ui;

namespace Game.Match.Phases;

public sealed class MatchEndWindow : UIFoundationComponent
{
    public Task SetupAsync(MatchEndWindowData data) => Task.CompletedTask;
}
