/*
 * Dresses each puppet once: every frame it goes through all puppets, skips those already in the
 * set, and gives a new one a look and the kit of its team, while a caption, if wired along with a
 * tester, names each test that begins.
 */
using Engine;
using Rigward;

namespace Game.Match.Pitch;

/// <summary>Dresses the puppets of a scene without a match, and names the scenario that is played.</summary>
public sealed class RigStage : Component
{
    [Serialized] private RunActionTester? tester;
    [Serialized] private Label? caption;
    [Serialized] private TeamMaterials homeKit = null!, awayKit = null!;
    [Serialized] private FootballerLooks looks = null!;

    private readonly HashSet<Puppet> dressed = [];

    protected override void OnCreated()
    {
        if (tester is not null && caption is not null) tester.Began += test => caption.Text = test.GetType().Name;
    }

    protected override void OnFrame()
    {
        dressed.RemoveWhere(static puppet => puppet.IsDestroyed);
        foreach (var puppet in PuppetLookup.Instance.GetAllPuppets())
        {
            if (!dressed.Add(puppet)) continue;
            var applier = puppet.Owner.GetComponentInChildren<FootballerKitApplier>()!;
            // The count already includes this puppet, so with five looks the first one gets look 1
            // and the fifth gets look 0.
            puppet.Owner.GetComponentInChildren<FootballerBody>()!.Look = looks.Looks.Values.ElementAt(dressed.Count % looks.Looks.Count);
            var kit = puppet.Team == RigTeam.Local ? homeKit : awayKit;
            if (puppet.FieldPosition == FieldPosition.GoalKeeper) applier.SetGoalKeeperMaterials(kit);
            else applier.SetFootballerMaterials(kit);
        }
    }
}
