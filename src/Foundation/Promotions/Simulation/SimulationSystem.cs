/*
 * Finds which triggers can set each other off by comparing the event names in their definitions.
 * The constructor wraps each offer in a node, pairs the triggers through Link and gathers the
 * names. Links and names are not computed again, so they show what the definitions said at that
 * moment.
 */
namespace Foundation.Promotions;

/// <summary>Shows how offers set each other off, on the living promotion system.</summary>
public sealed class SimulationSystem
{
    public SimulationSystem(IEnumerable<OfferConfig> offers)
    {
        Nodes = [.. offers.Select(static offer => new SimulationNode(offer))];
        // A node is paired with itself too, which finds links inside one offer.
        LinkedTriggers =
        [
            .. from start in Nodes from end in Nodes
               from startTrigger in start.TriggerConfigs from endTrigger in end.TriggerConfigs
               let link = Link(start, startTrigger.Config, end, endTrigger.Config)
               where link is not null
               select link,
        ];
        var triggers = Nodes.SelectMany(static node => node.TriggerConfigs);
        KnownEvents = [.. triggers.SelectMany(static trigger => trigger.Config.OnActivateEvents.Concat(ListensTo(trigger.Config))).Distinct()];
    }

    public IReadOnlyList<SimulationNode> Nodes { get; }

    public IReadOnlyList<SimulationLink> LinkedTriggers { get; }

    /// <summary>All that any of them publishes or waits for.</summary>
    public IReadOnlyList<string> KnownEvents { get; }

    /// <summary>
    /// Only activation events count here, not those that reset, enable or disable a trigger.
    /// </summary>
    private static IReadOnlyList<string> ListensTo(TriggerConfig trigger) => trigger is TriggerOnEventConfig listener ? listener.ActivationEventInfo.EventsNames : [];

    /// <summary>
    /// One shared name makes a link, even where the listener waits for all of its events.
    /// </summary>
    private static SimulationLink? Link(SimulationNode start, TriggerConfig startTrigger, SimulationNode end, TriggerConfig endTrigger) =>
        endTrigger is TriggerOnEventConfig listener && startTrigger.OnActivateEvents.Intersect(ListensTo(listener)).ToArray() is { Length: > 0 } events
            ? new SimulationLink(start, startTrigger, end, listener, events)
            : null;
}
