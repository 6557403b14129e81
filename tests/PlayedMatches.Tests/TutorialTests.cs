/*
 * Takes a new player through the tutorial by reacting to what the screen shows, from login through
 * the first match to the matchmaking window. Follow polls its goal and, while that is not reached,
 * calls DoWhatIsShown, which looks for a highlight with hand or arrow, then an opening pack, then
 * the coach's bubble, and otherwise only raises Haste. Both calls of Follow share seen, which
 * numbers the pictures, and hasDropped, which lets just the first drag of the test go astray.
 */
using System.Numerics;
using Engine;
using Foundation.Ui;
using Game.App;
using Game.Match.Matchmaking;
using Game.Match.Phases;
using Game.Packs;
using Game.Tutorial;

/// <summary>Somebody who has never seen the game, and does what he is shown. A picture is kept of each step.</summary>
public sealed class TutorialTests() : Player(isNew: true)
{
    /// <summary>
    /// Each step adds the present count as text, so the entry is new and the count grows by one: 0,
    /// 1, 2.
    /// </summary>
    private readonly HashSet<string> seen = [];
    private bool hasDropped;

    [Fact]
    public void ANewPlayerLearnsTheGameInTwoMatchesAndPlaysOnHisOwn()
    {
        Expect<LoginWindow>("tutorial login");
        Click("guest");
        Assert.True(RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(PreparationPhaseWindow)), 60), "The first match did not begin.");
        Follow(() => GameUIManager.Instance.IsUIOpen(typeof(MatchEndWindow)));
        Expect<MatchEndWindow>("tutorial match end");
        Click("Continue");
        Follow(() => GameUIManager.Instance.IsUIOpen(typeof(MatchmakingWindow)));
        Assert.True(Errors.Count == 0, string.Join(Environment.NewLine, Errors));
    }

    private void OpenPack()
    {
        var summary = GameUIManager.Instance.GetInstanceFromType<GachaOpeningSummaryWindow>()?.Owner.Find("Collect")?.GetComponent<Button>();
        if (summary is { IsInteractable: true }) Keep($"tutorial {seen.Count:00} pack");
        // Until Collect can be pressed, a tap on a fixed point moves the opening along; the next
        // poll looks again.
        Tap(summary is { IsInteractable: true } ? PlaceOf(summary) : new Vector2(270, 500));
        RunFor(0.6);
    }

    /// <summary>Drags what the hand drags, taps where it taps, and taps the coach away.</summary>
    private void Follow(Func<bool> isDone) => Assert.True(RunUntil(() => isDone() || DoWhatIsShown(), 240), $"The tutorial stands still in {Here}.\n{string.Join("\n", Errors)}");

    private static string Here => TutorialManager.Instance.GetRunningTutorial()?.Name ?? "none";

    /// <summary>Never true: it goes on.</summary>
    private bool DoWhatIsShown()
    {
        // An earlier poll may have left it at 4, which is meant only for stretches with nothing to
        // do.
        Haste = 1;
        if (HighlightManager.Instance.Current is { } shown && shown.HandInfo is { UseHighlightHand: true } or { UseHighlightArrow: true })
        {
            // What is being shown cannot be left.
            GameLoop.Current.Input.Press(Key.Escape);
            RunFor(0.8);
            // The highlight can change or lose its object during the wait; the next poll then
            // starts from what is there.
            if (HighlightManager.Instance.Current != shown || !shown.FromTransform.Exists()) return false;
            Keep($"tutorial {seen.Count:00} {Here}");
            seen.Add($"{seen.Count}");
            var from = PlaceOf(shown.FromTransform);
            if (shown.ToTransform is not { } target) Tap(from);
            else
            {
                // The first card slips out of his hand on the way.
                Drag(from, hasDropped ? PlaceOf(target) : new Vector2(270, 60));
                // Set after the drag, so that when the same highlight is met again the card goes
                // to its real target.
                hasDropped = true;
            }
            RunFor(0.5);
        }
        else if (GameLoop.Current.Scenes.FindFirst<GachaOpeningSequenceController>() is not null) OpenPack();
        else if (GameUIManager.Instance.IsUIOpen(typeof(FTUESpeechBubbleWindow)))
        {
            RunFor(1.2);
            if (!GameUIManager.Instance.IsUIOpen(typeof(FTUESpeechBubbleWindow))) return false;
            // Without a preparation window the value is null, which passes.
            Assert.False(GameUIManager.Instance.GetInstanceFromType<PreparationPhaseWindow>()?.ButtonController.ReadyButton.Interactable is true, "The round could begin while the coach is still talking.");
            Keep($"tutorial {seen.Count:00} {Here}");
            seen.Add($"{seen.Count}");
            Tap(new Vector2(270, 60));
            RunFor(0.8);
        }
        else Haste = 4;
        return false;
    }
}
