namespace Game.Accounts;

public readonly record struct RateTexts(string Title, string Message, string LaterButton, string OkButton);

/// <summary>When the player may be asked to rate the game, and how.</summary>
public sealed record RateSettings(
    bool WillUseNativePopup, RateTexts Texts, float MinimumActiveTimePerSession, int QuestionLimitPerVersion, int MinimumSessionStarts,
    float MinimumDaysInterval, int MinimumPositiveExperiences, bool ShouldUseIOSNativePopup);
