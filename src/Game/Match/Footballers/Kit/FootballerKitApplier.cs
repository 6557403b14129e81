/*
 * Puts a team's materials into the numbered slots of the body, choosing the goalkeeper's set or
 * the footballer's by the class of the man.
 */
using Engine;
using Game.Footballers;

namespace Game.Match.Footballers;

/// <summary>Dresses a footballer in his side's kit.</summary>
public sealed class FootballerKitApplier : Component
{
    /// <summary>
    /// Places in the body's array of materials, which must hold at least six; slot 3 is left as it
    /// is here.
    /// </summary>
    private const int Shoes = 0, Sleeves = 1, Shirt = 2, Shorts = 4, Socks = 5;

    /// <summary>Body and gloves.</summary>
    [Serialized] private FootballerBody meshRenderer = null!;

    public void UpdateMeshColor(Footballer footballer, TeamMaterials teamMaterials)
    {
        if (footballer is GoalKeeper) SetGoalKeeperMaterials(teamMaterials);
        else SetFootballerMaterials(teamMaterials);
    }

    public void SetGoalKeeperMaterials(TeamMaterials kit)
    {
        var materials = meshRenderer.SharedMaterials;
        materials[Shoes] = kit.GoalKeeperShoesMaterial;
        materials[Sleeves] = kit.GoalKeeperSleevesMaterial;
        materials[Shirt] = kit.GoalKeeperShirtMaterial;
        materials[Shorts] = kit.GoalKeeperShortsMaterial;
        materials[Socks] = kit.GoalKeeperSocksMaterial;
        // The array is changed and then assigned back as a whole, so the slots not touched keep
        // their material.
        meshRenderer.SharedMaterials = materials;
        meshRenderer.GlovesMaterial = kit.GoalKeeperGlovesMaterial;
    }

    public void SetFootballerMaterials(TeamMaterials kit)
    {
        // Sleeves and gloves are not set here: only keepers get those from the kit.
        var materials = meshRenderer.SharedMaterials;
        materials[Shoes] = kit.FootballerShoesMaterial;
        materials[Shirt] = kit.FootballerShirtMaterial;
        materials[Shorts] = kit.FootballerShortsMaterial;
        materials[Socks] = kit.FootballerSocksMaterial;
        meshRenderer.SharedMaterials = materials;
    }
}
