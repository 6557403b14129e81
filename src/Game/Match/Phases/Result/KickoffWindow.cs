using Engine;
using Foundation.Config;
using Foundation.Ui;

namespace Game.Match.Phases;

/// <summary>Says who has the first touch. No match opens it: the preparation says so itself.</summary>
public sealed class KickoffWindow : UIFoundationComponent
{
    [Serialized] private Label startPlayer = null!;

    public Task SetupAsync(bool isOpponent)
    {
        startPlayer.Text = LocalizationService.GetLocalizedText(isOpponent ? "kickoff_opponent" : "kickoff_own");
        return Task.CompletedTask;
    }
}
