namespace Engine;

/// <summary>
/// What an <see cref="Animator"/> can do: its parameters, and layers of states with their clips, behaviours and the transitions between them.
/// Written as content; all animators of a kind share one.
/// </summary>
public sealed class AnimatorGraph : DataAsset
{
    [Serialized] public Dictionary<string, AnimatorParameterKind> Parameters { get; private set; } = [];

    /// <summary>Values other than 0 and false that parameters begin with; true is 1.</summary>
    [Serialized] public Dictionary<string, float> Defaults { get; private set; } = [];

    /// <summary>The first covers the whole body, each further one what its weight lets it cover.</summary>
    [Serialized] public List<AnimatorLayer> Layers { get; private set; } = [];

    /// <summary>For graphs that code puts together: call it when all is added. Says what is wrong, all in one message.</summary>
    public void Connect()
    {
        var problems = new List<string>();
        foreach (var layer in Layers) layer.Connect(Parameters, problems);
        foreach (var name in Defaults.Keys.Where(name => !Parameters.ContainsKey(name))) problems.Add($"\"{name}\" has a default but is no parameter");
        if (problems.Count > 0) throw new FormatException($"animator graph \"{Name}\": {string.Join("; ", problems)}.");
    }

    protected internal override void OnCreated() => Connect();
}

public enum AnimatorParameterKind
{
    Bool,
    Integer,
    Float,

    /// <summary>A flag that the first transition which asks for it takes back.</summary>
    Trigger,
}

/// <summary>States of which one plays at a time.</summary>
[Serialized]
public sealed class AnimatorLayer
{
    public string Name = "";
    public float Weight = 1;

    /// <summary>Open from every state but the one they lead to; asked first.</summary>
    public List<AnimatorTransition> AnyState = [];

    /// <summary>The first is where the layer begins.</summary>
    public List<AnimatorState> States = [];

    /// <summary>What belongs to all states whose names begin with the machine's name and a slash.</summary>
    public List<AnimatorMachine> Machines = [];

    internal void Connect(Dictionary<string, AnimatorParameterKind> parameters, List<string> problems)
    {
        if (States.Count == 0) problems.Add($"layer \"{Name}\" has no state");
        foreach (var state in States)
            state.Machines = [.. Machines.Where(machine => state.Name.StartsWith(machine.Name + "/", StringComparison.Ordinal)).OrderBy(machine => machine.Name.Length)];
        Connect(AnyState, $"any state of \"{Name}\"", parameters, problems);
        foreach (var machine in Machines)
        {
            machine.Hash = Animator.Hash(machine.Name);
            Connect(machine.Transitions, machine.Name, parameters, problems);
        }
        foreach (var state in States)
        {
            (state.Hash, state.SpeedParameter, state.MirrorParameter) = (Animator.Hash(state.Name), Animator.Hash(state.SpeedBy ?? ""), Animator.Hash(state.MirrorBy ?? ""));
            if (state.Blend is not null) state.Blend.Parameter = Animator.Hash(state.Blend.By);
            Connect(state.Transitions, state.Name, parameters, problems);
            if (state.SpeedBy is { } speed && !parameters.ContainsKey(speed)) problems.Add($"{state.Name}: there is no parameter \"{speed}\"");
            if (state.MirrorBy is { } mirror && !parameters.ContainsKey(mirror)) problems.Add($"{state.Name}: there is no parameter \"{mirror}\"");
            if (state.Blend is { Clips.Count: 0 }) problems.Add($"{state.Name}: it blends no clips");
            if (state.Blend is { } blend && !parameters.ContainsKey(blend.By)) problems.Add($"{state.Name}: there is no parameter \"{blend.By}\"");
        }
    }

    /// <summary>A machine's name stands for its first state.</summary>
    internal AnimatorState? Find(string name) =>
        States.Find(state => state.Name == name) ?? States.Find(state => state.Name.StartsWith(name + "/", StringComparison.Ordinal));

    private void Connect(List<AnimatorTransition> transitions, string from, Dictionary<string, AnimatorParameterKind> parameters, List<string> problems)
    {
        foreach (var transition in transitions)
        {
            transition.Target = Find(transition.To)!;
            if (transition.Target is null) problems.Add($"{from}: there is no state \"{transition.To}\"");
            transition.Conditions = [.. transition.If.Select(text => AnimatorCondition.Parse(text, parameters, $"{from} to {transition.To}", problems))];
        }
    }
}

/// <summary>States that share behaviours and ways out, such as the wind-up and the kick of a pass.</summary>
[Serialized]
public sealed class AnimatorMachine
{
    public string Name = "";
    public List<AnimatorStateBehaviour> Behaviours = [];

    /// <summary>Open from each of its states that they do not lead to, before that state's own.</summary>
    public List<AnimatorTransition> Transitions = [];

    internal int Hash;
}

[Serialized]
public sealed class AnimatorState
{
    public string Name = "";
    public AnimationClip? Clip;

    /// <summary>In place of one clip.</summary>
    public AnimatorBlend? Blend;

    /// <summary>The length of a state without a clip.</summary>
    public float Seconds;

    public float Speed = 1;

    /// <summary>A parameter that the speed is multiplied with.</summary>
    public string? SpeedBy;

    /// <summary>A parameter; while it is set, left and right change places.</summary>
    public string? MirrorBy;

    public List<AnimatorStateBehaviour> Behaviours = [];

    /// <summary>In order of priority.</summary>
    public List<AnimatorTransition> Transitions = [];

    /// <summary>Those around the state, from the outermost in.</summary>
    internal AnimatorMachine[] Machines = [];

    /// <summary>Of the full name.</summary>
    public int Hash { get; internal set; }

    internal int SpeedParameter, MirrorParameter;
}

/// <summary>Clips that share one rhythm and are mixed by a parameter. Give them in the order of their values.</summary>
[Serialized]
public sealed class AnimatorBlend
{
    public string By = "";
    public List<AnimatorBlendClip> Clips = [];

    internal int Parameter;
}

[Serialized]
public sealed class AnimatorBlendClip
{
    /// <summary>The parameter's value at which this clip plays alone.</summary>
    public float At;
    public AnimationClip Clip = null!;
}

[Serialized]
public sealed class AnimatorTransition
{
    /// <summary>A state, or a machine: its first state.</summary>
    public string To = "";

    /// <summary>All must hold: "HasBall", "!HasBall", "ShootSide == 2", "BallDistance &lt; 2.5" (also !=, &gt;, &lt;=, &gt;=).</summary>
    public List<string> If = [];

    /// <summary>How often the state must have played through: 0.5 is its middle. Null: at any time.</summary>
    public float? ExitTime;

    /// <summary>Seconds in which the body passes from one motion to the other. The new state counts from the start.</summary>
    public float Fade = 0.12f;

    /// <summary>Where the new state begins: 0.5 is its middle. With no fade, a motion goes on where another state left it.</summary>
    public float Offset;

    internal AnimatorState Target = null!;
    internal AnimatorCondition[] Conditions = [];
}
