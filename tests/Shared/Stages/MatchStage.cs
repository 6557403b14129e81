/*
 * Plays rounds through the game's own scenes and states, while the rules decide line-ups and
 * results. The constructor sets up loop, configurations, match, container and scenes in that
 * order, since the later ones use the earlier, and then starts the gameplay. A test calls Prepare
 * to play a round and hand its result to the client through Server, steps the loop while it is
 * shown, and calls LeaveRound before the next Prepare.
 */
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.StartUp;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Pitch;
using Game.Match.Playback;
using Game.Match.Server;
using LocalServer.Matches;
using Rigward;
using Rules;
using Rules.Configuration;
using Rules.Matches;
using PlayedMatch = Rules.Matches.Match;
using Team = Game.Match.Modes.Team;

namespace Shared;

/// <summary>The scenes of a match as the game loads them, with all that shows a round. The server's rules play both sides, without a connection.</summary>
public sealed class MatchStage : IDisposable
{
    /// <summary>What a match needs of the scene that is always loaded. Its other objects start the whole game.</summary>
    private static readonly Type[] Needed = [typeof(Camera), typeof(CameraManager), typeof(FootballersManager), typeof(InputManager), typeof(TimeBridge), typeof(ZoSceneManager)];

    private readonly DiContainer container = new();
    private readonly List<string> errors = [];
    /// <summary>
    /// Squads and bots draw from this one sequence, so an extra draw anywhere changes all that
    /// follows for the same seed.
    /// </summary>
    private readonly Dice dice;

    /// <param name="stadium">Its number on the trophy road, from 1.</param>
    /// <param name="seed">Decides squads, rounds, and chance on the pitch.</param>
    /// <param name="host">Null: without a window.</param>
    public MatchStage(int stadium, ulong seed, IHost? host = null)
    {
        Log.Written += Listen;
        // Random takes only the lower 32 bits of the seed, while dice and match get it whole:
        // 4294967297 gives Random the seed 1.
        Loop = new GameLoop(host) { Chance = new Random((int)seed) };
        States = new SceneObject("States").AddComponent<ZoStatesManager>();
        dice = new Dice(seed);
        ConfigurationService.Setup(new JsonConfigurationLoader(new AssetCatalogReader("Configurations")));
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        Loop.Run(DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new FoundationLanguageBuilder(), "en", null), realTime: true);
        Match = CreateMatch(stadium, seed);
        // Comes before the scenes, because Wake injects their components from the container while
        // they load.
        Bind();
        LoadScenes();
        Team.SetTeams(Team.PlayerOneId, Team.PlayerTwoId);
        Nodes.InstantiateNodes(Match.Tier.FormationId);
        FieldManager.Instance!.Init();
        Loop.Run(GameplayManager.Instance!.StartGame<StageGameplay>(null));
        Place(Nodes.IndexToNode(0)!, Match.Players[0].Squad.Keeper, Match.Players[0].Squad.KeeperLevel);
        Loop.Step();
    }

    public GameLoop Loop { get; }

    public PlayedMatch Match { get; }

    /// <summary>What the client hears, and what it says.</summary>
    public StageServer Server { get; } = new();

    /// <summary>Only the state that shows rounds does its work.</summary>
    public ZoStatesManager States { get; }

    public StageStates NextStates { get; private set; } = null!;

    public Team Team => container.Resolve<Team>();

    public ExitMatchController Exit => container.Resolve<ExitMatchController>();

    /// <summary>What was logged as an error.</summary>
    public IReadOnlyList<string> Errors => errors;

    private static NodeController Nodes => StadiumManager.Instance.Stadium!.NodeController;

    /// <summary>Both sides choose their line-ups, the rules play the round, and the client gets it.</summary>
    public void Prepare()
    {
        Match.StartRound();
        ClearPitch();
        // The rules must know both line-ups before ShowLineUps reads them and Resolve plays the
        // round.
        foreach (var player in Match.Players) new Bot(BotStrength.Regular, dice).Prepare(Match, player, []);
        ShowLineUps();
        // As the preparation ends.
        new RoundEventStatVFXHandler(Team).DimStatsForAllFootballers([]);
        Nodes.DisableAllNodes();
        // Send raises its event within the call, so whoever listens to the result has run before
        // Prepare returns.
        Server.Send(MatchMessages.Result(Match, Match.Resolve()).RoundResult);
    }

    /// <summary>As the next preparation begins, whose window takes the place of the round's.</summary>
    public void LeaveRound()
    {
        // StageStates gives no instance for the preparation, so the round has been left once no
        // state is active.
        States.TransitionTo<PvPPreparationState>();
        Loop.RunUntil(() => States.GetActiveState() is null);
        // The preparation state that would bring the next window is not created, so the round's
        // window is closed by hand.
        Loop.Run(GameUIManager.Instance.ExitAsync<ResolutionPhaseWindow>());
    }

    public void Dispose()
    {
        PuppetLookup.Instance.Clear();
        Loop.Dispose();
        Log.Written -= Listen;
    }

    private static void Place(Node node, int footballer, int level, int stars = 0) =>
        FieldManager.Instance!.PlaceFootballerToNode(node, FootballerInfoFactory.CreateFootballerInfo(footballer, level, stars));

    /// <summary>As a preparation begins.</summary>
    private static void ClearPitch()
    {
        var field = FieldManager.Instance!;
        field.FieldDataHandler.Clear();
        field.ResetStatsAndApplyPenalties();
        field.ResetPuppetsPositions();
        PuppetsMaster.Instance!.Clear();
        // Prepare ends by disabling the nodes, so they have to be activated again for each round.
        Nodes.ActivateNodes(true);
        Nodes.ToggleNodesInstantly(false, false);
        BallManager.Instance!.DisableBallPhysics();
        CameraManager.Instance.EnableCamera(VirtualCameras.Preparation);
        field.RepositionBall();
        PuppetsMaster.Instance.SetPuppetsPreparation(true);
    }

    private PlayedMatch CreateMatch(int stadium, ulong seed)
    {
        var data = new MatchData(new TableFolder(Path.Combine(Loop.Assets.ContentFolder, "Configurations")));
        var deck = data.Footballers.Keys.Where(id => data.LineOf(id) != Line.Keeper).ToList();
        // The keeper is the first in the table whatever the seed; only the ten others are drawn.
        var squad = new Squad(data.Footballers.Keys.First(id => data.LineOf(id) == Line.Keeper), 4, [.. Enumerable.Range(0, 10).Select(_ => new SquadMember(Draw(), 4))]);
        // The opponent's squad uses the dice after the local one has drawn. A stadium number that
        // no tier has as its order makes First throw.
        return new PlayedMatch(data, data.Tiers.Values.First(row => row.Order == stadium), squad, Opponents.CreateSquad(data, squad, 4, dice), seed);

        int Draw()
        {
            var drawn = dice.Pick(deck);
            // Taking the drawn id out of the deck keeps anybody from being in the squad twice.
            deck.Remove(drawn);
            return drawn;
        }
    }

    private void Bind()
    {
        container.Bind<ZoStatesManager>().FromInstance(States);
        container.Bind<PlayedMatch>().FromInstance(Match);
        container.Bind<IGameplay>().To<StageGameplay>().AsSingle();
        // As singles they are shared: the network manager that Server connects to below is the
        // same one that states and components get.
        foreach (var service in (Type[])[typeof(Team), typeof(ZelmoraGameServer), typeof(GameplayNetworkManager), typeof(PVPKickoffHandler), typeof(ExitMatchController)]) container.Bind(service).AsSingle();
        var profiles = new ProfileManager(null!, DataAsset.Create<CountryInfoCollection>(), DataAsset.Create<CoachInfo>());
        profiles.LocalUserProfileManager.UpdateFields(new DisplayNameField { Value = "Nova" });
        profiles.OpponentUserProfileManager.UpdateFields(new DisplayNameField { Value = "Grim" });
        profiles.SetPvPProfileProvider();
        container.Bind<ProfileManager>().FromInstance(profiles);
        Server.Connect(container.Resolve<GameplayNetworkManager>());
        // The instantiator is kept in NextStates as it is handed over, so a test can read which
        // states were asked for.
        States.Initialize(NextStates = new StageStates(container), StageStates.Setup);
        var windows = new UIManagerSetup<GameUILayers, GameUIGroups>();
        WindowTable.Register(windows);
        new SceneObject("Windows").AddComponent<GameUIManager>().Initialize(new UIAssetCatalogTemplateLoader(), new UIContainerInstantiator(container), windows);
    }

    private void LoadScenes()
    {
        // Has to be in place before the first load, or the bootstrap scene would wake with all its
        // objects and without injection.
        Loop.Scenes.Waking += Wake;
        Loop.Run(Loop.Scenes.LoadAsync("BootstrapScene"), realTime: true);
        // The bootstrap scene brings the ZoSceneManager that loads the other two, so it comes
        // first.
        Loop.Run(ZoSceneManager.Instance.LoadScene(nameof(Scenes.MatchScene)), realTime: true);
        Loop.Run(ZoSceneManager.Instance.LoadScene(Match.Tier.StadiumSceneName), realTime: true);
    }

    private void Wake(Scene scene, IReadOnlyList<SceneObject> roots)
    {
        if (scene.Name == "BootstrapScene")
        {
            // A root is switched as a whole: it stays on if it, or anything below it, has a needed
            // component, even an inactive one. Types are compared exactly, so a subclass of a
            // needed type does not count.
            foreach (var root in roots) root.SetActive(root.GetComponentsInChildren<Component>(includeInactive: true).Any(component => Needed.Contains(component.GetType())));
            // Bound before the injection below, so that components of this same scene can already
            // receive it.
            container.Bind<TimeBridge>().FromInstance(roots.Select(root => root.GetComponentInChildren<TimeBridge>(includeInactive: true)).First(times => times is not null)!);
        }
        // Roots that are off are passed over, but inactive children of active roots are injected,
        // so they have their services if something switches them on later.
        foreach (var component in roots.Where(root => root.ActiveSelf).SelectMany(root => root.GetComponentsInChildren<Component>(includeInactive: true))) container.Inject(component);
    }

    private void ShowLineUps()
    {
        // The local side is cleared of the last round's footballers before the new ones take their
        // nodes.
        foreach (var node in Nodes.GetAllNodesWithFootballers(isOpponent: false, [typeof(GoalKeeperNode)])) FieldManager.Instance!.RemoveFootballerFromNode(node);
        foreach (var placed in Match.Players[0].Footballers) Place(Nodes.IndexToNode(placed.Node)!, placed.FootballerId, placed.Level, placed.Stars);
        // The opponent takes the way of a real match: his line-up becomes a server message, is
        // parsed into the field data, and is placed from there.
        var opponent = MatchMessages.Ready(Match.Players[1]).ReadyResponse.TeamState;
        ((PvPFieldDataHandler)FieldManager.Instance!.FieldDataHandler).ParseOpponentFieldData((int)opponent.GoalkeeperId, opponent.Footballers);
        FieldManager.Instance.PlaceOpponentNodes();
    }

    private void Listen(LogLevel level, string text)
    {
        // Log.Written is shared by the whole process, so messages from threads other than this
        // loop's main one are left out.
        if (level == LogLevel.Error && Loop.MainThread.IsCurrent) errors.Add(text);
    }
}
