/*
 * Gives each declared parameter a place in two arrays, one for whole numbers and one for
 * fractions, and finds that place by the hash of the name. Each write fills both arrays, so either
 * kind of read works for any parameter.
 */
namespace Engine;

/// <summary>The values of one animator's parameters, by hash. What the graph does not declare reads as 0 and is reported once when written.</summary>
internal sealed class AnimatorParameters
{
    private readonly Dictionary<int, int> places = [];
    private readonly AnimatorParameterKind[] kinds;
    private readonly int[] wholes;
    private readonly float[] numbers;
    private readonly HashSet<int> reported = [];
    private readonly string graph;

    /// <summary>Of an animator without a graph.</summary>
    public static AnimatorParameters None { get; } = new(new AnimatorGraph { Name = "none" });

    public AnimatorParameters(AnimatorGraph graph)
    {
        this.graph = graph.Name;
        kinds = [.. graph.Parameters.Values];
        wholes = new int[kinds.Length];
        numbers = new float[kinds.Length];
        // The count is read before the entry is added, so places run 0, 1, 2 in the order of
        // declaration.
        foreach (var name in graph.Parameters.Keys) places[Animator.Hash(name)] = places.Count;
        // The whole part is cut off, not rounded: a default of 2.5 reads as 2 and 2.5.
        foreach (var (name, value) in graph.Defaults) Set(Animator.Hash(name), (int)value, value);
    }

    public int GetWhole(int parameter) => places.TryGetValue(parameter, out var place) ? wholes[place] : 0;

    public float GetNumber(int parameter) => places.TryGetValue(parameter, out var place) ? numbers[place] : 0;

    public void Set(int parameter, int whole, float number)
    {
        // Add is true only the first time, which keeps a write in every frame from filling the
        // log.
        if (places.TryGetValue(parameter, out var place)) (wholes[place], numbers[place]) = (whole, number);
        else if (reported.Add(parameter)) Log.Warning($"Animator graph \"{graph}\" has no parameter \"{Animator.NameOf(parameter)}\": what is written to it is lost.");
    }
}
