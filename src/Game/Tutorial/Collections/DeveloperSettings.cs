/*
 * Holds a switch for each lesson, or pair of lessons, that can be left out. All are made with the
 * default false, and TutorialConstants.ShouldSkip reads them through its table.
 */
namespace Game.Tutorial;

public sealed class DeveloperSetting(bool defaultValue = false)
{
    public bool Value => defaultValue;
}

/// <summary>Lessons that a build leaves out.</summary>
public static class DeveloperSettings
{
    public static readonly DeveloperSetting
        SkipMatch01Round01Tutorial = new(), SkipMatch01Round02Tutorial = new(), SkipMatch01Round03Tutorial = new(),
        SkipMatch02Round01Tutorial = new(), SkipMatch02Round02Tutorial = new(), SkipMainMenuRewardClaim = new(),
        SkipDeckCardUpgrade = new(), SkipPlayAnotherMatch = new(), SkipTrophyRoad = new();
}
