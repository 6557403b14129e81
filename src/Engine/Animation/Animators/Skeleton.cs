using System.Numerics;

namespace Engine;

/// <summary>The joints of a body. Names that end in L and R belong together, L first; parents stand before their children.</summary>
public sealed class Skeleton : DataAsset
{
    private readonly Dictionary<string, int> places = [];

    [Serialized] public List<Joint> Joints { get; private set; } = [];

    public int Count => Joints.Count;

    /// <summary>Where each joint's parent stands; -1 for the root.</summary>
    public int[] Parents { get; private set; } = [];

    /// <summary>The joints of the body at rest.</summary>
    public Vector3[] Pivots { get; private set; } = [];

    /// <summary>From the parent's pivot.</summary>
    public Vector3[] Offsets { get; private set; } = [];

    /// <summary>For each joint the one on the other side, or itself.</summary>
    public int[] Twins { get; private set; } = [];

    /// <summary>-1 when there is none.</summary>
    public int Find(string name) => places.GetValueOrDefault(name, -1);

    public bool IsLeft(int joint) => Twins[joint] > joint;

    public bool IsRight(int joint) => Twins[joint] < joint;

    protected internal override void OnCreated()
    {
        for (var i = 0; i < Joints.Count; i++) places[Joints[i].Name] = i;
        Parents = [.. Joints.Select(joint => joint.Parent == "" ? -1 : Find(joint.Parent))];
        Pivots = [.. Joints.Select(joint => joint.Pivot)];
        Twins = [.. Joints.Select((joint, i) => Find(TwinName(joint.Name)) is >= 0 and var twin ? twin : i)];
        for (var i = 0; i < Joints.Count; i++)
        {
            var (name, parent) = (Joints[i].Name, Joints[i].Parent);
            if (parent != "" && (Parents[i] < 0 || Parents[i] >= i)) throw new FormatException($"skeleton \"{Name}\": {name} must stand behind its parent \"{parent}\".");
        }
        Offsets = [.. Joints.Select((_, i) => Pivots[i] - (Parents[i] < 0 ? Vector3.Zero : Pivots[Parents[i]]))];
    }

    private static string TwinName(string name) => name[^1] switch { 'L' => name[..^1] + "R", 'R' => name[..^1] + "L", _ => name };
}

[Serialized]
public sealed class Joint
{
    public string Name = "";

    /// <summary>Empty for the root.</summary>
    public string Parent = "";

    /// <summary>Its place in the body at rest.</summary>
    public Vector3 Pivot;

    /// <summary>Swings after the body's ups and downs, like loose hair.</summary>
    public bool Loose;
}
