using System.Globalization;
using System.Numerics;
using Engine;
using Foundation.Promotions;

namespace Desktop;

/// <summary>All offers with their triggers, on a clock that whoever writes campaigns turns himself.</summary>
public sealed class DebugNodeView : Component
{
    private const int Columns = 3, MonthsShown = 2;
    private const float Margin = 20;

    private readonly List<(SimulationNode Node, NodeBox Box)> boxes = [];

    [Serialized] private PromoPage page = null!;
    [Serialized] private Template node = null!;
    [Serialized] private RectTransform content = null!;
    [Serialized] private Slider time = null!;
    [Serialized] private Label date = null!;
    [Serialized] private OptionList events = null!;
    [Serialized] private Button post = null!, reset = null!;

    /// <summary>The colour of each state, in their order, and of offers that are interrupted or do not exist.</summary>
    [Serialized] private Image[] legend = [];

    private long startTimestamp, endTimestamp;

    protected override void OnCreated()
    {
        page.Loaded += Begin;
        time.Changed += _ => MoveClock();
        post.Clicked += () => PromoEventDispatcher.PublishPromoEvent(events.SelectedText ?? "");
        reset.Clicked += Reset;
    }

    protected override void OnFrame()
    {
        foreach (var (shown, box) in boxes) box.Show(shown.OfferRef.OfferName, string.Join('\n', Lines(shown)), ColorOf(shown.Offer));
    }

    private Color ColorOf(Offer? offer) => legend[offer is null or { IsInterrupted: true } ? ^1 : (int)offer.OfferState].Color;

    private static IEnumerable<string> Lines(SimulationNode shown) => shown.TriggerConfigs.Select((trigger, i) => $"{trigger.Purpose}: " + (shown.Triggers.ElementAtOrDefault(i) switch
    {
        null => "-",
        TriggerOnEvent listener => $"{listener.Count}/{((TriggerOnEventConfig)trigger.Config).MaxCount} events, {listener.NumActivations} times",
        { TimeOfNextActivation: < 0 } => "no time yet",
        var timed => Written(timed.TimeOfNextActivation),
    }));

    private static string Written(long timestamp) => PromoClock.ToDateTime(timestamp).ToString("dd MMM HH:mm", CultureInfo.InvariantCulture);

    private void Begin(IReadOnlyList<OfferConfig> offers)
    {
        startTimestamp = PromoClock.GetDeviceTimestamp();
        endTimestamp = PromoClock.ToTimestamp(PromoClock.ToDateTime(startTimestamp).AddMonths(MonthsShown));
        date.Text = Written(startTimestamp);
        var simulation = new SimulationSystem(offers);
        events.SetOptions(simulation.KnownEvents);
        var bottoms = new float[Columns];
        foreach (var shown in simulation.Nodes)
        {
            var box = node.Copy<NodeBox>(content.Owner);
            var links = simulation.LinkedTriggers.Where(link => link.EndNode == shown).Select(link => $"{link.StartNode.OfferRef.OfferName}: {string.Join(", ", link.MatchedEvents)}");
            var height = box.SetUp(shown.TriggerConfigs.Count, string.Join('\n', links));
            var column = Array.IndexOf(bottoms, bottoms.Min());
            box.RectTransform.AnchoredPosition = new Vector2(Margin + column * (box.RectTransform.Size.X + Margin), -bottoms[column] - Margin);
            bottoms[column] += height + Margin;
            boxes.Add((shown, box));
        }
        content.SizeDelta = content.SizeDelta with { Y = bottoms.Max() + Margin };
    }

    /// <summary>Only forwards: going back takes a reset.</summary>
    private void MoveClock()
    {
        var timestamp = startTimestamp + (long)((endTimestamp - startTimestamp) * (double)time.Part);
        date.Text = Written(Math.Max(timestamp, PromoManager.CurrentTimestamp));
        PromoSystem.Instance.SetCurrentTimestamp(timestamp);
    }

    private void Reset()
    {
        PromoSystem.Instance.Reset();
        time.SetValueWithoutNotify(time.Minimum);
        MoveClock();
    }
}
