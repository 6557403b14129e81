using System.Numerics;
using Engine;
using Foundation.Core;

namespace Game.Match.Show;

/// <summary>The canvas of the plates. Where two footballers meet, their plates make room for each other.</summary>
public sealed class StatPlates : SceneSingleton<StatPlates>
{
    private const float Near = 2.6f;

    private readonly List<StatPlate> plates = [];

    public StatPlate Add(Template template, Transform footballer)
    {
        var plate = template.Copy<StatPlate>(Owner);
        plate.Target = footballer;
        plates.Add(plate);
        return plate;
    }

    public void Remove(StatPlate plate)
    {
        plates.Remove(plate);
        plate.Owner.Destroy();
    }

    protected override void OnFrame()
    {
        StatPlate? first = null, second = null;
        var count = 0;
        foreach (var plate in plates)
        {
            if (!plate.IsShown) continue;
            (first, second) = (second, plate);
            count++;
        }
        if (count != 2 || Vector3.Distance(first!.Target!.Position, second!.Target!.Position) > Near)
        {
            foreach (var plate in plates) plate.Side = 0;
            return;
        }
        // At the touch the two change places: plates that followed them would cross, and hide each other's numbers.
        if (first.Side * second.Side < 0) return;
        // Whoever stands further left makes room to the left.
        var isFirstLeft = first.Target.Position.X <= second.Target.Position.X;
        (first.Side, second.Side) = isFirstLeft ? (-1, 1) : (1, -1);
    }
}
