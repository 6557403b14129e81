namespace Engine;

/// <summary>The graph of widgets that need none of their own: from anywhere, the trigger of its name leads to a sequence, and the sequence's end back to rest.</summary>
internal static class SequenceGraph
{
    private const string Rest = "Rest";

    public static AnimatorGraph Of(IReadOnlyDictionary<string, AnimationSequencer> sequences)
    {
        var graph = new AnimatorGraph { Name = "widget" };
        var layer = new AnimatorLayer { States = { new AnimatorState { Name = Rest } } };
        foreach (var (name, sequence) in sequences)
        {
            graph.Parameters[name] = AnimatorParameterKind.Trigger;
            layer.AnyState.Add(new AnimatorTransition { To = name, If = { name } });
            layer.States.Add(new AnimatorState { Name = name, Seconds = sequence.Length, Transitions = { new AnimatorTransition { To = Rest, ExitTime = 1 } } });
        }
        graph.Layers.Add(layer);
        graph.Connect();
        return graph;
    }
}
