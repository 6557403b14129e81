using System.Collections.Concurrent;
using System.Numerics;

namespace Engine;

/// <summary>
/// Plays a graph: game code sets parameters, the graph answers with states, and the states' clips pose the body and move its object.
/// It works in the frame's animation phase, with the scaled clock, in the same way with and without a window.
/// </summary>
public sealed class Animator : Component
{
    private static readonly ConcurrentDictionary<int, string> Names = new();

    private AnimatorGraph? graph;
    private AnimatorParameters parameters = AnimatorParameters.None;
    private AnimatorLayerPlayer[] layers = [];
    private AnimationSequencer? playing;
    private Pose? mixed;

    [Serialized]
    public AnimatorGraph? Graph
    {
        get => graph;
        set
        {
            if (graph == value) return;
            graph = value;
            Rebuild();
        }
    }

    /// <summary>
    /// How widgets move in the states of these names. Without a graph, a name is also the trigger that plays its sequence. What plays goes on
    /// until another one begins.
    /// </summary>
    [Serialized] public Dictionary<string, AnimationSequencer> Sequences { get; private set; } = [];

    /// <summary>Without one there is no posture: the graph only counts time and raises events, as for widgets.</summary>
    [Serialized] public Skeleton? Skeleton { get; set; }

    [Serialized] public float Speed { get; set; } = 1;

    /// <summary>Off: the clips' way moves nothing. A state whose behaviours move the body takes no notice of it.</summary>
    [Serialized] public bool ApplyRootMotion { get; set; } = true;

    /// <summary>Where the clips want the body in this frame.</summary>
    public Vector3 RootPosition { get; private set; }

    public Quaternion RootRotation { get; private set; } = Quaternion.Identity;

    /// <summary>While a behaviour is called: the state that it is called for. Otherwise the first layer's.</summary>
    public AnimatorStateInfo CurrentState => CalledFor.Hash != 0 ? CalledFor : GetState(0);

    /// <summary>A moment of a clip has come.</summary>
    public event Action<string>? ClipEvent;

    /// <summary>The posture of this frame is ready.</summary>
    public event Action<Pose>? Posed;

    /// <summary>Set by the layers around each call; default outside of calls.</summary>
    internal AnimatorStateInfo CalledFor { get; set; }

    internal AnimatorParameters Parameters
    {
        get
        {
            MakeGraph();
            return parameters;
        }
    }

    private AnimatorLayerPlayer[] Layers
    {
        get
        {
            MakeGraph();
            return layers;
        }
    }

    /// <summary>The same for a name on every machine and in every run.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name) hash = (hash ^ letter) * 16777619;
        Names.TryAdd((int)hash, name);
        return (int)hash;
    }

    /// <summary>The name that gave the hash, or the number itself.</summary>
    public static string NameOf(int hash) => Names.GetValueOrDefault(hash) ?? $"{hash}";

    public bool GetBool(int parameter) => Parameters.GetWhole(parameter) != 0;
    public int GetInteger(int parameter) => Parameters.GetWhole(parameter);
    public float GetFloat(int parameter) => Parameters.GetNumber(parameter);
    public void SetBool(int parameter, bool value) => SetInteger(parameter, value ? 1 : 0);
    public void SetInteger(int parameter, int value) => Parameters.Set(parameter, value, value);
    public void SetFloat(int parameter, float value) => Parameters.Set(parameter, (int)value, value);
    public void SetTrigger(int parameter) => SetInteger(parameter, 1);
    public void ResetTrigger(int parameter) => SetInteger(parameter, 0);

    public float GetLayerWeight(int layer) => layer < Layers.Length ? Layers[layer].Weight : 0;

    public void SetLayerWeight(int layer, float weight)
    {
        if (layer < Layers.Length) Layers[layer].Weight = Math.Clamp(weight, 0, 1);
    }

    public AnimatorStateInfo GetState(int layer) => layer < Layers.Length ? Layers[layer].Info : default;

    /// <summary>By the hash of the state's name or of a machine around it.</summary>
    public bool IsInState(int state)
    {
        foreach (var layer in Layers)
            if (layer.IsIn(state)) return true;
        return false;
    }

    /// <summary>Until the posture has passed from the state before; 0 when it has.</summary>
    public float GetTransitionSeconds(int layer) => layer < Layers.Length ? Layers[layer].Motion.FadeLeft : 0;

    /// <summary>
    /// Goes to a state at once; a state that plays already begins anew at that time, with no exit in between. A behaviour may ask for it:
    /// it then happens after all behaviours have been called.
    /// </summary>
    public void Play(int state, float normalizedTime = 0) => CrossFade(state, 0, normalizedTime);

    /// <param name="seconds">In which the body passes from one motion to the other.</param>
    public void CrossFade(int state, float seconds, float normalizedTime = 0)
    {
        foreach (var layer in Layers)
        {
            if (layer.Find(state) is not { } target) continue;
            layer.Go(target, normalizedTime, seconds);
            return;
        }
        Log.Error($"Animator \"{Name}\": its graph \"{graph?.Name}\" has no state \"{NameOf(state)}\".");
    }

    /// <summary>For behaviours that move the body, but not always.</summary>
    public void ApplyBuiltInRootMotion() => (Transform.Position, Transform.Rotation) = (RootPosition, RootRotation);

    protected internal override void OnActivated() => GameLoop.Current.Animators.Add(this);

    protected internal override void OnDeactivated() => GameLoop.Current.Animators.Remove(this);

    /// <summary>Raises <see cref="ClipEvent"/> and calls the object's operation of that name, if it has one for signals.</summary>
    internal void RaiseClipEvent(string name)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(ClipEvent))
        {
            try
            {
                listener(name);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"clip event \"{name}\" of {Name}");
            }
        }
        SignalAttribute.TrySend(Owner, name);
    }

    /// <param name="formerIsOver">Sequences begin a frame later than their states: then the former one still has to reach its end.</param>
    internal void PlaySequenceOf(AnimatorState state, bool formerIsOver)
    {
        if (!Sequences.TryGetValue(state.Name, out var sequence)) return;
        playing?.Kill(complete: formerIsOver);
        playing = sequence;
        sequence.Play();
    }

    internal void Run(float seconds)
    {
        if (Layers.Length == 0) return;
        seconds *= Speed;
        foreach (var layer in Layers)
        {
            layer.Begin();
            layer.AskTransitions();
            layer.Update();
            layer.Advance(seconds);
        }
        Move();
        if (Skeleton is not null) Posed?.Invoke(Sample(Skeleton));
    }

    private void Move()
    {
        var turn = Transform.Rotation;
        (RootPosition, RootRotation) = (Transform.Position + Vector3.Transform(layers[0].Motion.Way * Transform.WorldScale, turn), turn);
        foreach (var layer in layers) layer.Move();
        if (ApplyRootMotion && !layers[0].MovesItself && layers[0].Motion.Way != Vector3.Zero) Transform.Position = RootPosition;
    }

    private Pose Sample(Skeleton skeleton)
    {
        mixed ??= new Pose(skeleton.Count);
        for (var i = 0; i < layers.Length; i++)
        {
            if (i > 0 && layers[i].Weight <= 0) continue;
            var pose = layers[i].Motion.Sample(skeleton, Parameters, layers[i].Current, layers[i].Time);
            if (i == 0) mixed.Take(pose);
            else Pose.Mix(mixed, pose, layers[i].Weight, mixed);
        }
        return mixed;
    }

    private void MakeGraph()
    {
        if (graph is null && Sequences.Count > 0) Graph = SequenceGraph.Of(Sequences);
    }

    private void Rebuild()
    {
        parameters = graph is null ? AnimatorParameters.None : new AnimatorParameters(graph);
        layers = [.. (graph?.Layers ?? []).Select((layer, i) => new AnimatorLayerPlayer(this, layer, i) { Weight = layer.Weight })];
    }
}

/// <summary>Runs all active animators once a frame.</summary>
internal sealed class AnimatorSystem : IFrameSystem
{
    private readonly List<Animator> animators = [];

    public void Add(Animator animator) => animators.Add(animator);

    public void Remove(Animator animator)
    {
        // Gaps are closed by the next run: behaviours may switch animators off while it goes on.
        if (animators.IndexOf(animator) is >= 0 and var place) animators[place] = null!;
    }

    public void Run()
    {
        animators.RemoveAll(static animator => animator is null);
        var count = animators.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                // Whoever has been destroyed is still here until the frame ends, but without his components.
                if (animators[i] is { IsDestroyed: false } animator) animator.Run(Time.Delta);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"animator of {animators[i]?.Name}");
            }
        }
    }
}
