using System.Numerics;
using Engine;
using Foundation.Ui;

namespace Game.Tutorial;

/// <summary>What the coach says. Texts may be keys: "@coach_duel".</summary>
[Serialized]
public sealed class ZelmoraSpeechBubble
{
    public string HeaderText = "", SpeechBubbleText = "";

    /// <summary>Invites the player to tap it away.</summary>
    public string CloseText = "";

    public Vector2 SpeechBubblePositionOffset, CloseTextPositionOffset;
    public bool DarkenBackground;

    /// <summary>The player may tap it away, but not before the delay.</summary>
    public bool SpeechBubbleTapToSkip;

    public float SpeechBubbleTapToSkipDelay;

    /// <summary>It goes by itself, so long after it could have been tapped away.</summary>
    public bool SpeechBubbleAutoSkip;

    public float SpeechBubbleAutoSkipDelay;

    /// <summary>Nothing goes on before it has closed.</summary>
    public bool WaitSpeechBubbleClose;

    /// <param name="text">In place of its own.</param>
    public async Task ShowOverlayAsync(CancellationToken cancellation, string? text = null)
    {
        await GameUIManager.Instance.EnterAsyncWithParameters<FTUESpeechBubbleWindow>(window =>
        {
            window.Setup(this, text ?? SpeechBubbleText, cancellation);
            return Task.CompletedTask;
        });
        if (WaitSpeechBubbleClose) await Wait.Until(static () => !IsOpen, cancellation);
    }

    /// <summary>One that is still on its way in goes, too.</summary>
    public static Task CloseSpeechBubbleAsync() => GameUIManager.Instance.ExitAsync<FTUESpeechBubbleWindow>();

    private static bool IsOpen => GameUIManager.Instance.IsUIOpen(typeof(FTUESpeechBubbleWindow));
}
