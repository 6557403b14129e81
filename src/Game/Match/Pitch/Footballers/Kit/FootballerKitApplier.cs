/*
 * Puts a side's materials on the places of a footballer's body, with one set for goalkeepers and
 * one for the others. UpdateMeshColor chooses by the footballer's type, and both sets can also be
 * put on directly.
 */
using Engine;
using Game.Footballers;

namespace Game.Match.Pitch;

/// <summary>Dresses a footballer in his side's kit.</summary>
public sealed class FootballerKitApplier : Component
{
    /// <summary>Body and gloves.</summary>
    [Serialized] private FootballerBody meshRenderer = null!;

    public void UpdateMeshColor(Footballer footballer, TeamMaterials teamMaterials)
    {
        if (footballer is GoalKeeper) SetGoalKeeperMaterials(teamMaterials);
        else SetFootballerMaterials(teamMaterials);
    }

    public void SetGoalKeeperMaterials(TeamMaterials kit)
    {
        // The array is read, changed at five places and set back as a whole; any other place keeps
        // its material. Gloves are set apart from it.
        var materials = meshRenderer.SharedMaterials;
        materials[FootballerBody.ShoesPlace] = kit.GoalKeeperShoesMaterial;
        materials[FootballerBody.SleevesPlace] = kit.GoalKeeperSleevesMaterial;
        materials[FootballerBody.ShirtPlace] = kit.GoalKeeperShirtMaterial;
        materials[FootballerBody.ShortsPlace] = kit.GoalKeeperShortsMaterial;
        materials[FootballerBody.SocksPlace] = kit.GoalKeeperSocksMaterial;
        meshRenderer.SharedMaterials = materials;
        meshRenderer.GlovesMaterial = kit.GoalKeeperGlovesMaterial;
    }

    public void SetFootballerMaterials(TeamMaterials kit)
    {
        var materials = meshRenderer.SharedMaterials;
        materials[FootballerBody.ShoesPlace] = kit.FootballerShoesMaterial;
        // Null takes off the sleeves that a goalkeeper's kit may have left on this body.
        materials[FootballerBody.SleevesPlace] = null;
        materials[FootballerBody.ShirtPlace] = kit.FootballerShirtMaterial;
        materials[FootballerBody.ShortsPlace] = kit.FootballerShortsMaterial;
        materials[FootballerBody.SocksPlace] = kit.FootballerSocksMaterial;
        meshRenderer.SharedMaterials = materials;
        // Gloves go the same way, so either kit can follow the other.
        meshRenderer.GlovesMaterial = null;
    }
}
