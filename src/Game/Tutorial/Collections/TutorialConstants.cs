/*
 * Ties each lesson's enum value to the tag under which its completion is stored and to the switch
 * that leaves it out. TutorialStepCollection holds only the enum value and asks GetId and
 * ShouldSkip for the rest, both of which search the same table. The order in which lessons run is
 * not decided here: it follows the array of TutorialManager.
 */
namespace Game.Tutorial;

/// <summary>The lessons, by the tags under which the server keeps what a player has learned.</summary>
public static class TutorialConstants
{
    /// <summary>Those "from restart" bring back what their neighbour needs when the game was closed before it.</summary>
    public enum TutorialId
    {
        /// <summary>
        /// Has the value 0, so a collection whose field was never set counts as this lesson.
        /// </summary>
        Match01Round01,
        /// <summary>
        /// Has a tag of its own but shares the switch of Match01Round02, so the two are skipped
        /// together, yet completed separately.
        /// </summary>
        Match01Round02InitialisationFromRestart,
        Match01Round02,
        Match01Round03InitialisationFromRestart,
        Match01Round03,
        Match02Round01InitialisationFromRestart,
        Match02Round01,
        Match02Round02InitialisationFromRestart,
        Match02Round02,
        MainMenuRewardClaimInitialisationFromRestart,
        MainMenuRewardClaim,
        DeckCardsUpgradeInitialisationFromRestart,
        DeckCardsUpgrade,
        PlayAnotherMatchInitialisationFromRestart,
        PlayAnotherMatch,
        TrophyRoadInitialisationFromRestart,
        TrophyRoad,
    }

    /// <summary>
    /// Needs one row for each enum value. The tags are keys in the stored map: after a change of
    /// tag, a completion saved under the old one is no longer found, and the lesson counts as not
    /// learned.
    /// </summary>
    private static readonly TutorialConstantInfo[] Tutorials =
    [
        new(TutorialId.Match01Round01, "match01_round01_ftue", DeveloperSettings.SkipMatch01Round01Tutorial),
        new(TutorialId.Match01Round02InitialisationFromRestart, "match01_round02_ftue_initialisation", DeveloperSettings.SkipMatch01Round02Tutorial),
        new(TutorialId.Match01Round02, "match01_round02_ftue", DeveloperSettings.SkipMatch01Round02Tutorial),
        new(TutorialId.Match01Round03InitialisationFromRestart, "match01_round03_ftue_initialisation", DeveloperSettings.SkipMatch01Round03Tutorial),
        new(TutorialId.Match01Round03, "match01_round03_ftue", DeveloperSettings.SkipMatch01Round03Tutorial),
        new(TutorialId.Match02Round01InitialisationFromRestart, "match02_round01_ftue_initialisation", DeveloperSettings.SkipMatch02Round01Tutorial),
        new(TutorialId.Match02Round01, "match02_round01_ftue", DeveloperSettings.SkipMatch02Round01Tutorial),
        new(TutorialId.Match02Round02InitialisationFromRestart, "match02_round02_ftue_initialisation", DeveloperSettings.SkipMatch02Round02Tutorial),
        new(TutorialId.Match02Round02, "match02_round02_ftue", DeveloperSettings.SkipMatch02Round02Tutorial),
        new(TutorialId.MainMenuRewardClaimInitialisationFromRestart, "mainMenu_reward_claim_ftue_initialisation", DeveloperSettings.SkipMainMenuRewardClaim),
        new(TutorialId.MainMenuRewardClaim, "mainMenu_reward_claim_ftue", DeveloperSettings.SkipMainMenuRewardClaim),
        new(TutorialId.DeckCardsUpgradeInitialisationFromRestart, "deck_cards_upgrade_ftue_initialisation", DeveloperSettings.SkipDeckCardUpgrade),
        new(TutorialId.DeckCardsUpgrade, "deck_cards_upgrade_ftue", DeveloperSettings.SkipDeckCardUpgrade),
        new(TutorialId.PlayAnotherMatchInitialisationFromRestart, "play_another_match_ftue_initialisation", DeveloperSettings.SkipPlayAnotherMatch),
        new(TutorialId.PlayAnotherMatch, "play_another_match_ftue", DeveloperSettings.SkipPlayAnotherMatch),
        new(TutorialId.TrophyRoadInitialisationFromRestart, "trophy_road_ftue_initialisation", DeveloperSettings.SkipTrophyRoad),
        new(TutorialId.TrophyRoad, "trophy_road_ftue", DeveloperSettings.SkipTrophyRoad),
    ];

    /// <summary>
    /// Gives the key for ZoFTUEPersistence, and also the id by which TutorialManager finds the
    /// running collection, so two rows must not share a tag.
    /// </summary>
    public static string GetId(TutorialId tutorialId) => Find(tutorialId).Tag;

    public static bool ShouldSkip(TutorialId tutorialId) => Find(tutorialId).DeveloperSetting.Value;

    /// <summary>
    /// Takes the first row that matches. A value without a row gives null, and both callers would
    /// then throw on reading its property.
    /// </summary>
    private static TutorialConstantInfo Find(TutorialId tutorialId) => Array.Find(Tutorials, tutorial => tutorial.TutorialId == tutorialId)!;

    private sealed record TutorialConstantInfo(TutorialId TutorialId, string Tag, DeveloperSetting DeveloperSetting);
}
