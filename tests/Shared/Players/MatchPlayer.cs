using System.Numerics;
using Engine;
using Foundation.Ui;
using Game.App;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;
using Game.Packs;

namespace Shared;

/// <summary>Plays with the pointer, as somebody would who knows the rules: merges when he can, else places, and is ready when nothing is left to pay.</summary>
public sealed class MatchPlayer(HeadlessGame game)
{
    private const int FramesOfADrag = 8, PlaybackSpeed = 8;

    /// <summary>Seconds. The longest match takes half of them.</summary>
    private const double LongestMatch = 600;

    private static PlayerRoundState Hand => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;

    private static NodeController Nodes => StadiumManager.Instance.Stadium!.NodeController;

    private static GameplayNetworkManager Server => HeadlessGame.Resolve<GameplayNetworkManager>();

    /// <summary>From the home screen into the preparation of the first round.</summary>
    public void Play()
    {
        PressPlay();
        Expect(IsPreparing, 60, "no match has begun");
    }

    public void PressPlay()
    {
        // Whoever sees that nothing happens presses again. Offers may lie before the button.
        for (var presses = 0; presses < 40 && game.IsIn<MainMenuState>(); presses++)
        {
            if (TryPutAside()) continue;
            if (GameUIManager.Instance.GetTopMostInstance() is MainMenuWindow or MainMenuHeaderWindow or MainMenuFooterWindow) Click(game.Loop.Scenes.FindFirst<MainMenuWindow>()!.GetPlayButton);
            else game.Loop.Input.Press(Key.Escape);
            game.StepUntil(() => !IsHome(), 1);
        }
    }

    /// <summary>Result and score of the last match, as its end window told them.</summary>
    public string LastResult { get; private set; } = "";

    /// <summary>Seconds from the last end window's button to the home screen.</summary>
    public double WayHome { get; private set; }

    /// <summary>From any phase to the home screen.</summary>
    /// <param name="onRound">Hears the number of each round that is to be prepared.</param>
    public void PlayToTheEnd(Action<int>? onRound = null)
    {
        var left = Time.RealNow;
        for (var end = Time.RealNow + LongestMatch; !IsHome();)
        {
            if (Time.RealNow > end) throw Stuck("the match has not ended", LongestMatch);
            game.Speed = HeadlessGame.IsOpen<ResolutionPhaseWindow>() ? PlaybackSpeed : 1;
            if (IsPreparing())
            {
                onRound?.Invoke(GameplayManager.Instance!.ActiveGameplay!.CurrentRoundNumber);
                Prepare();
            }
            else if (FindButton<MatchEndWindow>("Continue") is { } goOn)
            {
                if (GameplayManager.Instance!.ActiveGameplay is { } match) LastResult = $"{match.GetMatchResultType()} {ScoreManager.Instance!.LocalScore}:{ScoreManager.Instance.OpponentScore}";
                left = Time.RealNow;
                Click(goOn);
            }
            else if (!TryPutAside()) game.Step();
        }
        WayHome = Time.RealNow - left;
        game.Speed = 1;
    }

    public bool IsPackOpening => game.Loop.Scenes.FindFirst<GachaOpeningSequenceController>() is not null;

    /// <summary>On the way home packs open by themselves, and the road that has led to a new stadium.</summary>
    /// <returns>False when there was nothing to put aside.</returns>
    public bool TryPutAside()
    {
        if (IsPackOpening) TapThroughPack();
        else if (HeadlessGame.IsOpen<TrophyRoadWindow>())
        {
            game.Loop.Input.Press(Key.Escape);
            game.StepUntil(() => !HeadlessGame.IsOpen<TrophyRoadWindow>(), 5);
        }
        else return false;
        return true;
    }

    /// <summary>The next step of a pack that opens.</summary>
    public void TapThroughPack()
    {
        if (FindButton<GachaOpeningSummaryWindow>("Collect") is { } collect) Click(collect);
        else Tap(new Vector2(Screen.Width / 2f, Screen.Height / 2f));
        for (var end = Time.Now + 0.6; Time.Now < end;) game.Step();
    }

    public bool IsHome() => game.IsIn<MainMenuState>() && HeadlessGame.IsOpen<MainMenuWindow>() && !HeadlessGame.IsOpen<LoadingWindow>();

    /// <summary>It is the player's turn.</summary>
    public bool IsPreparing() => game.IsIn<PvPPreparationState>() && FindButton<PreparationPhaseWindow>("Ready") is not null && !Hand.IsReady && Hand.GetCardsInHand().Count > 0;

    public void Prepare()
    {
        // Cards and energy are dealt one after the other.
        game.StepUntil(() => !IsPreparing() || NextMove() is not null, 3);
        while (IsPreparing() && NextMove() is { } move)
        {
            Drag(PlaceOf(move.Card), PlaceOf(move.Node.Transform));
            AwaitAnswer();
        }
        if (FindButton<PreparationPhaseWindow>("Ready") is { } ready) Click(ready);
    }

    /// <summary>The server takes its time however fast the game goes.</summary>
    private void AwaitAnswer()
    {
        var speed = game.Speed;
        game.Speed = 1;
        game.StepUntil(() => Server.PlaceFootballerRequestHandler.LastRequestedFootballerData is null, 5);
        game.Speed = speed;
    }

    /// <summary>Gives the match up, in its preparation.</summary>
    public void Quit()
    {
        Press<PreparationPhaseWindow>("exit");
        // The large button keeps him in the match.
        Press<GenericPopup>("Secondary");
        game.StepUntil(() => !game.IsIn<PvPPreparationState>(), 10);
    }

    private void Press<TWindow>(string name) where TWindow : UIComponent
    {
        Expect(() => FindButton<TWindow>(name) is not null, 10, $"there is no button \"{name}\"");
        Click(FindButton<TWindow>(name)!);
    }

    public void Click(Button button) => Tap(PlaceOf(button));

    public void Tap(Vector2 place)
    {
        Point(place, held: false);
        Point(place, held: true);
        Point(place, held: false);
    }

    /// <summary>Null while it can't be pressed, or something lies before it.</summary>
    public static Button? FindButton<TWindow>(string name) where TWindow : UIComponent =>
        GameUIManager.Instance.GetInstanceFromType(typeof(TWindow)) is { } window && HeadlessGame.IsOpen<TWindow>()
            ? window.Owner.GetComponentsInChildren<Button>().FirstOrDefault(button => button.Owner.Name == name && button.IsInteractable && IsInFront(button))
            : null;

    public static bool IsInFront(Button button)
    {
        var hits = new List<SceneObject>();
        EventSystem.Current!.Raycast(PlaceOf(button), hits);
        return hits.Count > 0 && hits[0].GetComponentInParent<Button>() == button;
    }

    private static (FootballerCardView Card, Node Node)? NextMove()
    {
        var window = (PreparationPhaseWindow)GameUIManager.Instance.GetInstanceFromType(typeof(PreparationPhaseWindow))!;
        var cards = Enumerable.Range(0, Hand.GetCardsInHand().Count).Select(window.GetCardView).Where(card => card.CanAfford()).ToArray();
        var field = Nodes.GetNodes(true);
        foreach (var card in cards)
            if (Array.Find(field, node => node.AvatarInNode?.FootballerData.MergeableBehaviour.CanMergeWith(card.FootballerData.Footballer) == true) is { } partner) return (card, partner);
        foreach (var card in cards)
        {
            if (Array.Exists(field, node => node.AvatarInNode?.Footballer == card.FootballerData.Footballer)) continue;
            var free = field.Where(node => node.IsEmpty() && !node.IsLocked).OrderBy(node => FootballerStatUtils.ShouldApplyDebuff(node.NodeType, card.FootballerData.Footballer.GetType())).FirstOrDefault();
            if (free is not null) return (card, free);
        }
        return null;
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        for (var i = 0; i <= FramesOfADrag; i++) Point(Vector2.Lerp(from, to, (float)i / FramesOfADrag), held: true);
        Point(to, held: false);
    }

    private static Vector2 PlaceOf(Component widget) => PlaceOf(widget.Transform);

    /// <summary>Of a widget, or of something in the 3D world.</summary>
    public static Vector2 PlaceOf(Transform thing) =>
        thing is RectTransform { WorldCenter: var center } ? Screen.ToWindow(new Vector2(center.X, center.Y)) : Camera.Main!.WorldToWindow(thing.Position);

    private void Point(Vector2 place, bool held)
    {
        game.Loop.Input.SetPointer(place, held);
        game.Step();
    }

    private void Expect(Func<bool> condition, double seconds, string otherwise)
    {
        if (!game.StepUntil(condition, seconds)) throw Stuck(otherwise, seconds);
    }

    private TimeoutException Stuck(string what, double seconds) =>
        new($"In {game.States.ActiveStateType?.Name} {what} for {seconds} s; in front is {GameUIManager.Instance.GetTopMostInstance()?.GetType().Name}.");
}
