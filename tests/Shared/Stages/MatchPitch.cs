/*
 * Builds a pitch straight from content: the constructor loads the configurations, creates the
 * managers, copies the stadium and field templates and lays out the nodes of the chosen tier.
 * Tests then place footballers, step the loop and read the errors collected on the way. The
 * managers and the puppet lookup are reached through static instances, so Dispose clears the
 * lookup for whoever comes next.
 */
using Engine;
using Foundation.Config;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Pitch;
using Game.Match.Server;
using Rigward;
using Rules.Tables;

namespace Shared;

/// <summary>A stadium with its nodes, ball and director, without window, server or states.</summary>
public sealed class MatchPitch : IDisposable
{
    private readonly List<string> errors = [];

    /// <param name="tier">The first one when it is not named.</param>
    /// <param name="loop">One with a window, to see it.</param>
    public MatchPitch(string tier = "", GameLoop? loop = null)
    {
        // A loop passed in belongs to the pitch from here on: Dispose ends it too. It is assigned
        // before listening starts because Listen reads it.
        Loop = loop ?? new GameLoop();
        Log.Written += Listen;
        ConfigurationService.Setup(new JsonConfigurationLoader(new AssetCatalogReader("Configurations")));
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        var root = new SceneObject("Match");
        root.AddComponent<FootballersManager>().With("AllFootballers", Load<Game.Footballers.Footballers>("data/footballers"));
        root.AddComponent<GameplayManager>().With("gameSettings", Load<LocalGameSettings>("data/match-settings"));
        Stadium = Load<Template>("match/stadium").Copy<Stadium>();
        Field = Load<Template>("match/scene-1").Copy<FieldManager>();
        Field.Owner.AddComponent<PvPFieldDataHandler>();
        Rig = Field.GetComponent<PuppetsMaster>()!;
        // An id that no row has makes First throw, so a misspelt tier does not fall back to the
        // first.
        Tier = ConfigurationService.Get<TierInfo>().Values.First(row => tier is "" || row.Id == tier);
        Nodes.InstantiateNodes(Tier.FormationId);
        Field.Init();
    }

    public GameLoop Loop { get; }
    public TierInfoEntity Tier { get; }
    public Stadium Stadium { get; }
    public NodeController Nodes => Stadium.NodeController;
    public FieldManager Field { get; }
    public PuppetsMaster Rig { get; }
    public IReadOnlyList<string> Errors => errors;

    public static List<Footballer> All => FootballersManager.Instance!.AllFootballers.Values;

    public static Footballer Any<T>(int number = 0) where T : Footballer => All.OfType<T>().ElementAt(number);

    public T Load<T>(string key) where T : class => Loop.Assets.Load<T>(key).Result!;

    public FootballerAvatar Place(int node, Footballer footballer, int stars = 0) =>
        Field.PlaceFootballerToNode(Nodes.IndexToNode(node)!, FootballerInfoFactory.CreateFootballerInfo(footballer, 1, stars));

    /// <summary>Somebody stands on every node.</summary>
    public void Fill()
    {
        var field = All.Where(footballer => footballer is not GoalKeeper).ToList();
        // The index starts again in each half: its first node gets the keeper, node i gets
        // field[i]. Both halves therefore show the same footballers, and field[0] stays out.
        foreach (var half in (Node[][])[Nodes.GetAllLocalNodes(), Nodes.GetAllOpponentNodes()])
            for (var i = 0; i < half.Length; i++) Place(half[i].Index, i == 0 ? Any<GoalKeeper>() : field[i]);
    }

    public void Run(double seconds)
    {
        for (var time = 0.0; time < seconds; time += 1.0 / 60) Loop.Step();
    }

    public void Dispose()
    {
        // Listening ends last, so errors logged while the loop shuts down still count.
        PuppetLookup.Instance.Clear();
        Loop.Dispose();
        Log.Written -= Listen;
    }

    private void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Error && Loop.MainThread.IsCurrent) errors.Add(text);
    }
}
