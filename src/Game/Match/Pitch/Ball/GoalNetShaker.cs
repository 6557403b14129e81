/*
 * A trigger arms hitAt, the ball's depth behind it starts the clock, and the late frame sends a
 * fading swing to the net material.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Lets the net bulge and swing where the ball hits it.</summary>
public sealed class GoalNetShaker : Component, ITriggerListener
{
    private const float NetDepth = 0.95f, Bulge = 0.55f, Calming = 3, Swing = 11;

    private static readonly int HitId = ShaderProperty.Id("hit");

    [Serialized] private Material netMaterial = null!;

    private Vector3 place;
    private double hitAt = double.NegativeInfinity;

    public void OnTriggerEntered(Collider other) => (hitAt, place) = (double.PositiveInfinity, other.Transform.Position);

    protected override void OnLateFrame()
    {
        var ball = Transform.Position;
        // With the trigger at Z 10 it waits until the ball passes 10.475.
        if (double.IsPositiveInfinity(hitAt) && MathF.Abs(ball.Z) > MathF.Abs(place.Z) + NetDepth * 0.5f) (hitAt, place) = (Time.Now, ball);
        var age = (float)(Time.Now - hitAt);
        // Both infinities give an age outside the range, so the bulge is 0.
        netMaterial.Set(HitId, new Vector4(place, age is >= 0 and < 2 ? Bulge * MathF.Exp(-Calming * age) * MathF.Cos(Swing * age) : 0));
    }
}
