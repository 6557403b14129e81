/*
 * Copies the section template into the container once for each entry of the credits, and ties the
 * close button to the caller's callback until the window exits.
 */
using Engine;
using Foundation.Ui;

namespace Game.Accounts;

/// <summary>The people of the game, section by section.</summary>
public sealed class CreditsWindow : UIFoundationComponent
{
    [Serialized] private Button closeButton = null!;
    [Serialized] private SceneObject container = null!;
    [Serialized] private Template sectionTemplate = null!;

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    public Task SetupAsync(CreditsWindowData data)
    {
        foreach (var (section, names) in data.Credits) sectionTemplate.Copy<CreditsSection>(container).Initialize(section, names);
        closeButton.Clicked += data.OnCloseCallback;
        return Task.CompletedTask;
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        // Drops the listener added by SetupAsync; otherwise a second setup of the same window
        // would run both callbacks on one press.
        closeButton.RemoveAllListeners();
        return base.OnUIExit(fromTopOfStack);
    }
}
