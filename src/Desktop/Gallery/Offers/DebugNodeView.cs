/*
 * Shows a box for each node of a SimulationSystem and lets the user move the offers' clock, post
 * events and reset the promotions. Begin runs once the page has loaded its offers: it sets the
 * time range, fills the list of events and lays out the boxes, which OnFrame then refreshes.
 * Changes of the clock go through MoveClock to PromoSystem, and ShowTime then writes the fields
 * and the slider from PromoManager.CurrentTimestamp. The controls therefore show the time that is
 * in force, not the one asked for.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Foundation.Promotions;

namespace Desktop;

/// <summary>All offers with their triggers, on a clock that whoever writes campaigns turns himself.</summary>
public sealed class DebugNodeView : Component
{
    private const int Columns = 3, MonthsShown = 2;
    private const string DateFormat = "yyyy-MM-dd HH:mm";
    private const float Margin = 20;

    private readonly List<(SimulationNode Node, NodeBox Box)> boxes = [];

    [Serialized] private PromoPage page = null!;
    [Serialized] private Template node = null!;
    [Serialized] private RectTransform content = null!;
    [Serialized] private Slider time = null!;

    /// <summary>Where the slider begins, where it stands and where it ends. Each can be written.</summary>
    [Serialized] private InputField start = null!, date = null!, end = null!;

    [Serialized] private OptionList events = null!;
    [Serialized] private Button post = null!, reset = null!;

    /// <summary>The colour of each state, in their order, and of offers that are interrupted or do not exist.</summary>
    [Serialized] private Image[] legend = [];

    private long startTimestamp, endTimestamp;

    protected override void OnCreated()
    {
        page.Loaded += Begin;
        // Maps the slider's part onto the range: 0.5 between 1000 and 3000 gives 2000. The cast to
        // double matters, since a float holds only about seven digits and would make large spans
        // jump.
        time.Changed += _ => MoveClock(startTimestamp + (long)((endTimestamp - startTimestamp) * (double)time.Part));
        // Text that is no date keeps the old bound, and ShowTime writes that bound back into the
        // field.
        start.Submitted += text => ShowTime(Read(text) ?? startTimestamp, endTimestamp);
        end.Submitted += text => ShowTime(startTimestamp, Read(text) ?? endTimestamp);
        date.Submitted += text => MoveClock(Read(text) ?? PromoManager.CurrentTimestamp);
        post.Clicked += () => PromoEventDispatcher.PublishPromoEvent(events.SelectedText ?? "");
        reset.Clicked += Reset;
    }

    protected override void OnFrame()
    {
        foreach (var (shown, box) in boxes) box.Show(shown.OfferRef.OfferName, string.Join('\n', Lines(shown)), ColorOf(shown.Offer));
    }

    /// <summary>
    /// Needs one image per OfferState in the order of its numbers, and one more at the end for the
    /// missing or interrupted offer.
    /// </summary>
    private Color ColorOf(Offer? offer) => legend[offer is null or { IsInterrupted: true } ? ^1 : (int)offer.OfferState].Color;

    /// <summary>
    /// Pairs configs and triggers by position; a config without a trigger gives "-". Event triggers
    /// are matched before the time is looked at, so they show their counts whatever their
    /// TimeOfNextActivation is.
    /// </summary>
    private static IEnumerable<string> Lines(SimulationNode shown) => shown.TriggerConfigs.Select((trigger, i) => $"{trigger.Purpose}: " + (shown.Triggers.ElementAtOrDefault(i) switch
    {
        null => "-",
        TriggerOnEvent listener => $"{listener.Count}/{((TriggerOnEventConfig)trigger.Config).MaxCount} events, {listener.NumActivations} times",
        { TimeOfNextActivation: < 0 } => "no time yet",
        var timed => PromoClock.ToDateTime(timed.TimeOfNextActivation).ToString("dd MMM HH:mm", CultureInfo.InvariantCulture),
    }));

    private static string Written(long timestamp) => PromoClock.ToDateTime(timestamp).ToString(DateFormat, CultureInfo.InvariantCulture);

    /// <summary>Null: that is no date.</summary>
    private static long? Read(string text) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) ? PromoClock.ToTimestamp(date) : null;

    private void Begin(IReadOnlyList<OfferConfig> offers)
    {
        var now = PromoManager.CurrentTimestamp;
        ShowTime(now, PromoClock.ToTimestamp(PromoClock.ToDateTime(now).AddMonths(MonthsShown)));
        var simulation = new SimulationSystem(offers);
        events.SetOptions(simulation.KnownEvents);
        var bottoms = new float[Columns];
        foreach (var shown in simulation.Nodes)
        {
            var box = node.Copy<NodeBox>(content.Owner);
            // Each link gives two lines, the purpose with the source's name and then the events.
            // SetUp counts these line breaks to find the height.
            var links = simulation.LinkedTriggers.Where(link => link.EndNode == shown).Select(link =>
                $"{shown.TriggerConfigs.First(trigger => trigger.Config == link.EndTrigger).Purpose} by {link.StartNode.OfferRef.OfferName}:\n{string.Join(", ", link.MatchedEvents)}");
            var height = box.SetUp(shown.TriggerConfigs.Count, string.Join('\n', links));
            // The next box goes into the shortest column, the leftmost on a tie. After heights of
            // 100, 150 and 80 the bottoms are 120, 170 and 100, so the fourth box goes into the
            // third column at -120.
            var column = Array.IndexOf(bottoms, bottoms.Min());
            box.RectTransform.AnchoredPosition = new Vector2(Margin + column * (box.RectTransform.Size.X + Margin), -bottoms[column] - Margin);
            bottoms[column] += height + Margin;
            boxes.Add((shown, box));
        }
        content.SizeDelta = content.SizeDelta with { Y = bottoms.Max() + Margin };
    }

    /// <summary>Only forwards: going back takes a reset.</summary>
    private void MoveClock(long timestamp)
    {
        PromoSystem.Instance.SetCurrentTimestamp(timestamp);
        ShowTime(startTimestamp, endTimestamp);
    }

    private void Reset()
    {
        // Has to come before MoveClock, which cannot take the clock back to the start by itself.
        PromoSystem.Instance.Reset();
        MoveClock(startTimestamp);
    }

    /// <summary>
    /// Keeps the end at least one past the start, so the division below never meets zero: 100 and
    /// 90 become 100 and 101. The slider is set without notice because Changed would call
    /// MoveClock, which leads back here, with a time rounded by the float.
    /// </summary>
    private void ShowTime(long from, long to)
    {
        (startTimestamp, endTimestamp) = (from, Math.Max(from + 1, to));
        var now = PromoManager.CurrentTimestamp;
        (start.Text, date.Text, end.Text) = (Written(startTimestamp), Written(now), Written(endTimestamp));
        time.SetValueWithoutNotify((float)((now - startTimestamp) / (double)(endTimestamp - startTimestamp)));
    }
}
