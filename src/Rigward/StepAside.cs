using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Teammates who come too near each other in a round are seen side by side, not one inside the other. Only their bodies give way.</summary>
public sealed class StepAside : Component
{
    private const float Room = 0.7f, Follow = 0.12f;

    private Vector3 aside;

    [Serialized] private Puppet puppet = null!;

    protected override void OnLateFrame()
    {
        var wanted = puppet.AnimatorController.IsPreparing ? Vector3.Zero : FindRoom();
        aside = Vector3.Lerp(aside, wanted, 1 - MathF.Exp(-Time.Delta / Follow));
        Transform.Position = puppet.Transform.Position + aside;
    }

    private Vector3 FindRoom()
    {
        var way = Vector3.Zero;
        foreach (var other in puppet.AnimatorController.PuppetLookup.GetAllPuppets())
        {
            if (other.Team != puppet.Team) continue;
            var between = puppet.Transform.Position - other.Transform.Position;
            // The other one goes the other half.
            way += between.Direction() * MathF.Max(0, Room - between.Length()) / 2;
        }
        return way;
    }
}
