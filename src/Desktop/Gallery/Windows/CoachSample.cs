/*
 * Shows the coach's speech bubble with fixed texts; its Setup returns no task to wait for, so
 * SetUp returns a completed one.
 */
using Game.Tutorial;

namespace Desktop;

public sealed class CoachSample() : WindowSample<FTUESpeechBubbleWindow>("Coach")
{
    protected override Task SetUp(FTUESpeechBubbleWindow window)
    {
        var speech = new ZelmoraSpeechBubble { HeaderText = "@coach_welcome_title", SpeechBubbleText = "@coach_duel", CloseText = "@coach_continue", SpeechBubbleTapToSkip = true, DarkenBackground = true };
        window.Setup(speech, speech.SpeechBubbleText, default);
        return Task.CompletedTask;
    }
}
