using System.Numerics;

namespace Engine;

/// <summary>All directions alike; what is flat keeps its depth.</summary>
public sealed class ScaleStep : SequenceStep<float>
{
    protected override float Read(SceneObject thing) => thing.Transform.LocalScale.X;

    protected override void Write(SceneObject thing, float value) => thing.Transform.LocalScale = new Vector3(value, value, thing.Transform is RectTransform ? 1 : value);

    protected override float Lerp(float from, float to, float t) => float.Lerp(from, to, t);
}

/// <summary>The width alone, as of a card that turns over.</summary>
public sealed class FlipStep : SequenceStep<float>
{
    protected override float Read(SceneObject thing) => thing.Transform.LocalScale.X;

    protected override void Write(SceneObject thing, float value) => thing.Transform.LocalScale = thing.Transform.LocalScale with { X = value };

    protected override float Lerp(float from, float to, float t) => float.Lerp(from, to, t);
}

/// <summary>A member of one of the object's components, named as content sets it. The first component that has such a one counts.</summary>
public abstract class MemberStep<T> : SequenceStep<T> where T : struct
{
    public string Member = "";

    private Component? component;
    private SerializedMember? member;

    protected override T Read(SceneObject thing)
    {
        if (member is null) Find(thing);
        return (T)member!.Get(component!)!;
    }

    protected override void Write(SceneObject thing, T value) => member!.Set(component!, value);

    private void Find(SceneObject thing)
    {
        foreach (var each in thing.Components)
        {
            member = SerializedMembers.Of(each.GetType()).FirstOrDefault(m => m.Name == Member && m.Type == typeof(T));
            if (member is null) continue;
            component = each;
            return;
        }
        throw new InvalidOperationException($"none of its components has a \"{Member}\" that it could move.");
    }
}

/// <summary>A number: "Alpha", "FieldOfView".</summary>
public sealed class NumberStep : MemberStep<float>
{
    protected override float Lerp(float from, float to, float t) => float.Lerp(from, to, t);
}

public sealed class ColorStep : MemberStep<Color>
{
    protected override Color Lerp(Color from, Color to, float t) => Color.Lerp(from, to, t);
}

public sealed class Vector2Step : MemberStep<Vector2>
{
    protected override Vector2 Lerp(Vector2 from, Vector2 to, float t) => Vector2.Lerp(from, to, t);
}

public sealed class Vector4Step : MemberStep<Vector4>
{
    protected override Vector4 Lerp(Vector4 from, Vector4 to, float t) => Vector4.Lerp(from, to, t);
}

/// <summary>Shows or hides the object at the step's end.</summary>
public sealed class ShowStep : SequenceStep<bool>
{
    protected override bool Read(SceneObject thing) => thing.ActiveSelf;

    protected override void Write(SceneObject thing, bool value) => thing.SetActive(value);

    protected override bool Lerp(bool from, bool to, float t) => t < 1 ? from : to;
}

/// <summary>The animation has come this far: fires the object's <see cref="AnimationCallback"/>, and calls its operation of that name, if it has one for signals.</summary>
public sealed class EventStep : SequenceStep
{
    public string Event = "";

    private SceneObject thing = null!;

    public EventStep() => Seconds = 0;

    private protected override void Remember(SceneObject thing) => this.thing = thing;

    internal override void Reset() { }

    internal override void Prepare() { }

    internal override Tween CreateTween() => new Tween(Seconds, null, null).OnComplete(() =>
    {
        thing.GetComponent<AnimationCallback>()?.Fire(Event);
        SignalAttribute.TrySend(thing, Event);
    });
}
