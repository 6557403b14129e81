/*
 * Does nothing when asked to open, and reports closing as already done.
 */
namespace Game.Match.Modes;

public sealed class ExitMatchController
{
    public void TriggerExitConfirmationPopup(Action? leaveCallback) { }
    public Task ClosePopup() => Task.CompletedTask;
}
