/*
 * Dresses the footballer on the podium: Dress looks up his appearance by product name and gives it
 * to the body, then has the kit applier colour the clothes from the team's materials.
 */
using Engine;
using Game.Match.Pitch;

namespace Game.Packs;

/// <summary>The new footballer himself.</summary>
public sealed class PodiumHero : Component
{
    [Serialized] private FootballerBody body = null!;
    [Serialized] private FootballerKitApplier clothes = null!;
    [Serialized] private FootballerLooks looks = null!;
    [Serialized] private TeamMaterials kit = null!;

    public void Dress(Footballer footballer)
    {
        body.Look = looks.Of(footballer.ProductName);
        clothes.UpdateMeshColor(footballer, kit);
    }
}
