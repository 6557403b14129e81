/*
 * Puts a particle cloud into the world or onto a canvas. Both classes own one cloud, hand it the
 * kind, colours, Play and Stop, and differ in Draw, where they turn their own place and scale into
 * the origin, directions and unit that the cloud expects. With PlaysAtOnce, each activation starts
 * the effect from the beginning.
 */
using System.Numerics;

namespace Engine;

/// <summary>Grains in the 3D world, from its object's place.</summary>
public sealed class ParticleEffect : Renderer, IParticleEffect
{
    private readonly ParticleCloud cloud = new();

    [Serialized] public ParticleKind? Kind { get => cloud.Kind; set => cloud.Kind = value; }

    [Serialized] public bool PlaysAtOnce { get; set; }

    public bool IsPlaying => cloud.IsPlaying;

    public override bool IsTransparent => true;

    [Signal] public void Play() => cloud.Play();

    [Signal] public void Stop() => cloud.Stop();

    public void SetColors(Color from, Color to) => cloud.SetColors(from, to);

    public override void Draw(RenderContext context, Material? replacement = null)
    {
        // With a replacement material, as when a pass draws chosen layers once more, the grains
        // are left out.
        if (!IsPlaying || replacement is not null) return;
        var view = context.Camera.Transform;
        // The camera's own directions make the quads face it. The floor is a height in world
        // space, whatever the object's place; EndFlat must follow to close the batch.
        cloud.Draw(context.BeginFlat(), Transform.Position, view.Right, view.Up, Transform.WorldScale.X, Color.White, floor: 0.03f);
        context.EndFlat();
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        if (PlaysAtOnce) Play();
    }
}

/// <summary>Grains on a canvas, from the middle of its rectangle.</summary>
public sealed class ParticleGraphic : Graphic, IParticleEffect
{
    private readonly ParticleCloud cloud = new();

    public ParticleGraphic() => TakesPointer = false;

    [Serialized] public ParticleKind? Kind { get => cloud.Kind; set => cloud.Kind = value; }

    [Serialized] public bool PlaysAtOnce { get; set; }

    /// <summary>Units of the canvas for one of the kind's.</summary>
    [Serialized] public float UnitSize { get; set; } = 100;

    public bool IsPlaying => cloud.IsPlaying;

    [Signal] public void Play() => cloud.Play();

    [Signal] public void Stop() => cloud.Stop();

    public void SetColors(Color from, Color to) => cloud.SetColors(from, to);

    protected internal override void Draw(Batcher batcher, in Matrix4x4 place, Color color)
    {
        if (!IsPlaying) return;
        // The length of the transformed x axis is the scale even when the canvas is turned: a
        // scale of 2 at 90 degrees still gives 200 for a UnitSize of 100.
        var unit = UnitSize * new Vector2(place.M11, place.M12).Length();
        cloud.Draw(batcher, Vector3.Transform(new Vector3(RectTransform.Rect.Center, 0), place), Vector3.UnitX * unit, Vector3.UnitY * unit, unit, color);
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        if (PlaysAtOnce) Play();
    }
}
