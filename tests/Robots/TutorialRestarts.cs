/*
 * Plays the tutorial with two new players, first a patient one and then a hasty one, and fails on
 * errors or when a collection stands still. Learn keeps one server and starts the game again and
 * again on the same player folder; FollowOne steps each game until one more collection is done.
 * DoWhatIsShown chooses a single action from what is on the screen, and is called again until the
 * collection ends or time runs out. The two players differ only by isHasty, which DoWhatIsShown
 * and Watch read.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Phases;
using Game.Tutorial;
using LocalServer;

namespace Robots;

/// <summary>
/// A new player does what he is shown, and closes the game whenever he has learnt something. The next start must go on where it makes sense. Then
/// comes another one who is in a hurry: he plays each card as soon as it can be played, whatever the coach is about to say.
/// </summary>
internal static class TutorialRestarts
{
    /// <summary>
    /// LongestCollection is held against Time.RealNow, while the pauses in Watch go by Time.Now.
    /// </summary>
    private const int MostStarts = 40, LongestCollection = 120, Speed = 4;

    /// <summary>
    /// Run sets it between the two players and does not set it back, so the patient one has to come
    /// first.
    /// </summary>
    private static bool isHasty;

    public static int Run(string folder)
    {
        var failures = Learn(Path.Combine(folder, "patient"));
        isHasty = true;
        return failures + Learn(Path.Combine(folder, "hasty"));
    }

    private static int Learn(string folder)
    {
        // The server outlasts the single starts, so that each start finds the account as the one
        // before has left it.
        var server = GameServer.StartAsync(new ServerSettings(Path.Combine(folder, "server"), AssetCatalog.FindContentFolder()) { TeachesNewPlayers = true }).GetAwaiter().GetResult();
        var (failures, isDone) = (0, false);
        Console.WriteLine("start  seconds  errors  collection");
        for (var start = 1; !isDone && start <= MostStarts; start++)
        {
            var begin = Stopwatch.GetTimestamp();
            // Disposed at the end of each round of the loop, so the game is closed before the next
            // start opens the same folder.
            using var game = new HeadlessGame(Path.Combine(folder, "player"), server.Invitation) { Speed = Speed };
            if (!game.StepUntil(() => game.IsIn<LoginState>() || TutorialManager.Instance.IsAnyTutorialPlaying() || game.IsIn<MainMenuState>(), 60)) throw new TimeoutException("The game did not start.");
            if (game.IsIn<LoginState>()) HeadlessGame.Resolve<LoginManager>().OnGuestLogin();
            var (collection, hasEnded) = FollowOne(game);
            // No collection means that no tutorial was left to play. Such a start gets no row in
            // the table.
            isDone = collection is null;
            if (isDone) break;
            Console.WriteLine($"{start,5}  {Stopwatch.GetElapsedTime(begin).TotalSeconds,7:0}  {game.Errors.Count,6}  {collection}{(hasEnded ? "" : $" stands still in {game.States.ActiveStateType?.Name}")}");
            game.TellErrors();
            failures += game.Errors.Count + (hasEnded ? 0 : 1);
            // Standing still counts as one failure and ends the starts; isDone stays false, so he
            // "never came to the end".
            if (!hasEnded) break;
        }
        server.DisposeAsync().AsTask().Wait();
        Console.WriteLine(isDone ? "He has learnt everything." : "He never came to the end.");
        return failures == 0 && isDone ? 0 : 1;
    }

    /// <summary>Until one more collection counts as done: those that only lead back to where he was do not.</summary>
    /// <returns>No collection when none has begun.</returns>
    private static (string? Collection, bool HasEnded) FollowOne(HeadlessGame game)
    {
        var player = new MatchPlayer(game);
        game.StepUntil(() => TutorialManager.Instance.IsAnyTutorialPlaying() || game.IsIn<MainMenuState>(), 60);
        // If three names were done before, the fourth ends the loop. It also ends when no tutorial
        // plays any more or when the time is up.
        var (before, latest) = (Done(), Time.RealNow + LongestCollection);
        while (TutorialManager.Instance.IsAnyTutorialPlaying() && Done().Length == before.Length && Time.RealNow < latest) DoWhatIsShown(game, player);
        // Names the collection that has just been done, or else the one still running, which is
        // how Learn can tell what stands still.
        return (Done().Except(before).FirstOrDefault() ?? TutorialManager.Instance.GetRunningTutorial()?.Name, Time.RealNow < latest);
    }

    private static string[] Done() => [.. TutorialManager.Instance.Tutorials.Where(collection => ZoFTUEPersistence.IsFTUEComplete(collection.TutorialId)).Select(collection => collection.Name)];

    private static void DoWhatIsShown(HeadlessGame game, MatchPlayer player)
    {
        // Playing ahead goes before the highlight, so the hasty one acts even while the coach
        // points elsewhere.
        if (isHasty && TryPlayAhead(player)) return;
        if (HighlightManager.Instance.Current is { } shown && shown.HandInfo is { UseHighlightHand: true } or { UseHighlightArrow: true })
        {
            Watch(game, 0.8);
            // The highlight may have changed or vanished while he was looking. Then he presses
            // nothing, and the next call looks afresh.
            if (HighlightManager.Instance.Current != shown || !shown.FromTransform.Exists()) return;
            // A highlight with a target asks for a drag from one place to the other, one without
            // for a tap.
            if (shown.ToTransform is { } target) player.Drag(MatchPlayer.PlaceOf(shown.FromTransform), MatchPlayer.PlaceOf(target));
            else player.Tap(MatchPlayer.PlaceOf(shown.FromTransform));
            Watch(game, 0.5);
        }
        else if (player.IsPackOpening) player.TapThroughPack();
        else if (HeadlessGame.IsOpen<FTUESpeechBubbleWindow>())
        {
            Watch(game, 1.2);
            player.Tap(new Vector2(Screen.Width / 2f, Screen.Height / 16f));
            Watch(game, 0.8);
        }
        else if (MatchPlayer.FindButton<MatchEndWindow>("Continue") is { } goOn) player.Click(goOn);
        else game.Step();
    }

    private static bool TryPlayAhead(MatchPlayer player)
    {
        if (!HeadlessGame.IsOpen<PreparationPhaseWindow>()) return false;
        // The button goes before the cards: he plays a card only while no "Ready" is found.
        if (MatchPlayer.FindButton<PreparationPhaseWindow>("Ready") is { } ready)
        {
            player.Click(ready);
            return true;
        }
        var hand = GameUIManager.Instance.GetInstanceFromType<PreparationPhaseWindow>()!.Owner.GetComponentsInChildren<FootballerCardView>();
        // Takes the first card that can be dragged and paid for, and below it the first node that
        // is free and open. If either is missing, false hands the step back to what is shown.
        var card = hand.FirstOrDefault(card => card.DraggableCardView is { CanDrag: true } && card.CanAfford());
        var node = StadiumManager.Instance.Stadium?.NodeController.GetNodes(true).FirstOrDefault(node => node.IsEmpty() && !node.IsLocked);
        if (card is null || node is null) return false;
        player.Drag(MatchPlayer.PlaceOf(card.Transform), MatchPlayer.PlaceOf(node.Transform));
        return true;
    }

    private static void Watch(HeadlessGame game, double seconds)
    {
        // The hasty one waits an eighth of the time: 0.8 becomes 0.1.
        for (var end = Time.Now + (isHasty ? seconds / 8 : seconds); Time.Now < end;) game.Step();
    }
}
