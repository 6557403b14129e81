using System.Numerics;
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Game.App;
using Game.Match.Modes;
using Game.Tutorial;
using LocalServer.Accounts;
using Rules.Economy;

namespace Shared;

/// <summary>Plays as a child would: does what the hand shows, places cards when it is his turn, and else presses what is large and new to him. It knows no screen by heart.</summary>
public sealed class Robot(HeadlessGame game, AccountStore accounts, Random chance)
{
    /// <summary>Seconds of the game in which something else must come into sight.</summary>
    private const double LongestStay = 240;

    /// <summary>Seconds of the game in which the wallet must be right.</summary>
    private const double LongestCount = 20;

    private const int Memory = 40;

    /// <summary>Closed windows of one kind that somebody may still know: states and lessons remember their last one.</summary>
    private const int MostLeftovers = 3;

    /// <summary>Marks on buttons that he can't resist.</summary>
    private static readonly string[] Promises = ["upgrade", "collect"];

    /// <summary>Words on what leads away: it is pressed when little else is left to do.</summary>
    private static readonly string[] WaysOut = ["exit", "close", "cancel", "back", "secondary", "facebook", "ready"];

    /// <summary>Words on what no child is to press.</summary>
    private static readonly string[] Forbidden = ["delete"];

    private readonly MatchPlayer player = new(game);
    private readonly Queue<string> steps = new();

    /// <summary>Of earlier runs in this process.</summary>
    private readonly Dictionary<EngineObject, string> formerLeftovers = Leftovers.Find();

    private string sight = "";
    private double seenSince;
    private bool wasHome;

    /// <summary>What should not have happened, each with the steps that led there.</summary>
    public List<string> Finds { get; } = [];

    public Dictionary<string, int> Pressed { get; } = [];

    /// <summary>How those ended that he has played.</summary>
    public List<MatchResultType> Matches { get; } = [];

    /// <summary>Milliseconds that a frame of the home screen took, each time that he came there.</summary>
    public List<double> HomeFrames { get; } = [];

    private static string Front => GameUIManager.Instance?.GetTopMostInstance()?.GetType().Name ?? "nothing";

    /// <param name="seconds">Of the game.</param>
    /// <returns>False when there was no way on.</returns>
    public bool Play(double seconds)
    {
        (sight, seenSince) = ("", Time.RealNow);
        for (var end = Time.RealNow + seconds; Time.RealNow < end;)
        {
            Act();
            Wait(0.4 + chance.NextDouble());
            foreach (var error in game.Errors.Distinct()) Tell($"error: {error}");
            game.Errors.Clear();
            if (!IsMovingOn()) return false;
            var isHome = player.IsHome() && Front is nameof(MainMenuWindow) or nameof(MainMenuHeaderWindow) or nameof(MainMenuFooterWindow);
            if (isHome && !wasHome)
            {
                CheckWallet();
                MeasureHome();
                CheckMemory();
            }
            wasHome = isHome;
        }
        return true;
    }

    private void Act()
    {
        // Something may lie over what the hand shows.
        if (HighlightManager.Instance?.Current is { HandInfo: { UseHighlightHand: true } or { UseHighlightArrow: true } } shown && chance.Next(4) > 0) Follow(shown);
        // Most of what the coach says goes with a tap; past the rest he can press what he likes.
        else if (HeadlessGame.IsOpen<FTUESpeechBubbleWindow>() && chance.Next(3) > 0) Tap();
        else if (player.IsPreparing())
        {
            Remember("prepares");
            player.Prepare();
        }
        else if (Choose() is { } button)
        {
            var name = $"{button.Owner.Name} in {Front}";
            Remember(name);
            Pressed[name] = Pressed.GetValueOrDefault(name) + 1;
            if (button.Owner.Name == "Continue" && GameplayManager.Instance?.ActiveGameplay is { } match) Matches.Add(match.GetMatchResultType());
            player.Click(button);
        }
        else Tap();
    }

    private void Follow(HighlightInfo shown)
    {
        Wait(0.8);
        if (HighlightManager.Instance.Current != shown || !shown.FromTransform.Exists()) return;
        Remember($"follows the hand to {shown.FromTransform.Owner.Name}");
        var from = MatchPlayer.PlaceOf(shown.FromTransform);
        player.Drag(from, shown.ToTransform is { } target ? MatchPlayer.PlaceOf(target) : from);
    }

    /// <summary>Somewhere, as one does when there is nothing to press.</summary>
    private void Tap()
    {
        var (width, height) = game.Loop.Host.WindowSize;
        var place = new Vector2(width / 2f, height * (0.06f + 0.5f * chance.NextSingle()));
        player.Drag(place, place);
    }

    private Button? Choose()
    {
        var choices = game.Loop.Scenes.FindAll<Button>()
            .Where(button => button.IsInteractable && !Says(button, Forbidden) && MatchPlayer.IsInFront(button))
            .Select(button => (Button: button, Weight: Attraction(button))).ToArray();
        // Where only ways out are left, he waits for what comes; a match he hardly ever leaves.
        if (choices.All(choice => Says(choice.Button, WaysOut)) && chance.Next(game.IsIn<MainMenuState>() ? 3 : 1000) > 0) return null;
        var drawn = chance.NextDouble() * choices.Sum(choice => choice.Weight);
        return choices.FirstOrDefault(choice => (drawn -= choice.Weight) < 0).Button;
    }

    private double Attraction(Button button)
    {
        var size = button.RectTransform.Rect.Size;
        var weariness = 1 + steps.Count(step => step.StartsWith($"{button.Owner.Name} in ", StringComparison.Ordinal));
        var appeal = Says(button, WaysOut) ? 0.2 : button.Owner.GetComponentsInChildren<Graphic>().Any(mark => Says(mark, Promises)) ? 5 : 1;
        return Math.Sqrt(Math.Abs(size.X * size.Y)) / (weariness * weariness) * appeal;
    }

    private static bool Says(Component widget, string[] words) => Array.Exists(words, word => widget.Owner.Name.Contains(word, StringComparison.OrdinalIgnoreCase));

    private bool IsMovingOn()
    {
        var now = $"{game.States.ActiveStateType?.Name}, {Front}, {steps.Count(step => step == "prepares")}";
        if (now != sight) (sight, seenSince) = (now, Time.RealNow);
        if (Time.RealNow - seenSince < LongestStay) return true;
        Tell($"no way on from {now}");
        return false;
    }

    private void MeasureHome()
    {
        var before = game.Frames.Count;
        Wait(1);
        if (player.IsHome()) HomeFrames.Add(game.Frames.Skip(before).Order().ElementAt((game.Frames.Count - before) / 2));
    }

    /// <summary>Screen, client and server must agree, as soon as all is counted in.</summary>
    private void CheckWallet()
    {
        var speed = game.Speed;
        for (var end = Time.RealNow + LongestCount; FindDifference() is { } difference && player.IsHome(); game.Step())
        {
            // The server works in real time, and the machine may be busy.
            if (Time.RealNow > end - LongestCount / 2) game.Speed = 1;
            if (Time.RealNow < end) continue;
            Tell($"wallet: {difference}");
            break;
        }
        game.Speed = speed;
    }

    /// <summary>Windows that were closed must leave the memory, or an evening of play fills it. The search takes longer than all else that he does.</summary>
    private void CheckMemory()
    {
        if (HomeFrames.Count % 10 != 0) return;
        var kinds = Leftovers.Find().Where(leftover => leftover.Key is UIComponent && !formerLeftovers.ContainsKey(leftover.Key)).GroupBy(leftover => leftover.Key.GetType().Name);
        foreach (var kind in kinds.Where(kind => kind.Count() > MostLeftovers)) Tell($"memory: {kind.Count()} closed {kind.Key}s are still known, one by {kind.First().Value}");
    }

    private string? FindDifference()
    {
        var owned = accounts.Find(UserService.UserData!.UserId!)!.Economy.Wallet;
        var shown = game.Loop.Scenes.FindAll<MainMenuHeaderCurrencyUpdater>().SelectMany(counter => counter.Owner.GetComponentsInChildren<Label>()).Select(label => label.Text).ToArray();
        foreach (var product in (string[])[EconomyData.Coin, EconomyData.Cash])
        {
            var amount = owned[product][EconomyData.Amount];
            if (WyxHelper.GetProductAmountInWallet(product) is var known && known != amount) return $"the server has {amount} {product}, the client {known}";
            if (shown.Length > 0 && !shown.Contains(StringUtils.ConvertToCurrencyString(amount, 5))) return $"the player has {amount} {product}, and sees {string.Join(" and ", shown)}";
        }
        return null;
    }

    /// <summary>Of what happens to him, too: finds tell what was before.</summary>
    public void Remember(string step)
    {
        steps.Enqueue(step);
        if (steps.Count > Memory) steps.Dequeue();
    }

    private void Tell(string find) => Finds.Add($"{find}\n    after: {string.Join("; ", steps.TakeLast(8))}");

    private void Wait(double seconds) => game.StepUntil(() => false, seconds);
}
