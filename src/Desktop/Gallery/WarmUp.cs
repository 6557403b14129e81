/*
 * Sets out 22 copies of one footballer in rows of four, the first eleven in the home kit and the
 * rest in the away kit. The away players are also initialized as opponents and collected in
 * Opponents, which is complete once OnCreated has run.
 */
using System.Numerics;
using Engine;
using Game.Match.Pitch;

namespace Desktop;

/// <summary>Fills the pitch with two teams who warm up.</summary>
public sealed class WarmUp : Component
{
    private const int TeamSize = 11;

    [Serialized] private Template footballer = null!;
    [Serialized] private TeamMaterials homeKit = null!, awayKit = null!;
    [Serialized] private FootballerLooks looks = null!;

    /// <summary>Those of the away team.</summary>
    public List<FootballerSilhouetteApplier> Opponents { get; } = [];

    protected override void OnCreated()
    {
        for (var i = 0; i < TeamSize * 2; i++) Add(i);
    }

    private void Add(int number)
    {
        // Number 13 stands in row 3, column 1. The last row, 5, holds only numbers 20 and 21.
        var (row, column) = (number / 4, number % 4);
        var added = footballer.Copy(Owner);
        // Columns run from -2.7 to 2.7, centred on zero, and rows from -5 to 7.
        added.Transform.LocalPosition = new Vector3(column * 1.8f - 2.7f, 0, row * 2.4f - 5);
        added.GetComponent<WarmingUp>()!.Number = number;
        // Looks repeat in turn when there are fewer than 22; there must be at least one.
        added.GetComponentInChildren<FootballerBody>()!.Look = looks.Looks.Values.ElementAt(number % looks.Looks.Count);
        added.GetComponentInChildren<FootballerKitApplier>()!.SetFootballerMaterials(number < TeamSize ? homeKit : awayKit);
        if (number < TeamSize) return;
        var opponent = added.GetComponentInChildren<FootballerSilhouetteApplier>()!;
        opponent.Initialize(isOpponent: true);
        Opponents.Add(opponent);
    }
}
