using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>A footballer who runs to some place near his own, rests, and runs again. His animator moves him; this only steers.</summary>
public sealed class WarmingUp : Component
{
    private const float FullPace = 2.4f, Acceleration = 5, Near = 0.5f, DegreesPerSecond = 360;

    private static readonly int Velocity = Animator.Hash("Velocity");

    [Serialized] private Animator animator = null!;

    private Random chance = new(0);

    private Vector3 home, aim;
    private float pace, rest;

    /// <summary>Gives each one ways of his own, the same at every start.</summary>
    public int Number { set => chance = new Random(value); }

    protected override void OnStarted()
    {
        home = aim = Transform.Position;
        rest = 4 * chance.NextSingle();
    }

    protected override void OnFrame()
    {
        var way = aim - Transform.Position;
        var isThere = way.Length() < Near;
        pace = Math.Clamp(pace + (isThere ? -2 : 1) * Acceleration * Time.Delta, 0, FullPace);
        animator.SetFloat(Velocity, pace);
        if (!isThere) Transform.Rotation = Rotations.Towards(Transform.Rotation, Rotations.Look(way, Vector3.UnitY)!.Value, DegreesPerSecond * Time.Delta);
        else if ((rest -= Time.Delta) < 0) Leave();
    }

    private void Leave()
    {
        aim = home + new Vector3(chance.NextSingle() * 2 - 1, 0, chance.NextSingle() * 3 - 1.5f);
        rest = 1 + 3 * chance.NextSingle();
    }
}
