/*
 * Holds the materials of one side's kit as an asset, six for the goalkeeper and four for the other
 * footballers; FootballerKitApplier hands them to the body.
 */
using Engine;

namespace Game.Match.Pitch;

/// <summary>The kit of one side.</summary>
public sealed class TeamMaterials : DataAsset
{
    [Serialized] public Material? GoalKeeperShirtMaterial { get; private set; }
    [Serialized] public Material? GoalKeeperShortsMaterial { get; private set; }
    [Serialized] public Material? GoalKeeperShoesMaterial { get; private set; }
    /// <summary>
    /// Sleeves and gloves have no counterpart below: the applier sets null for other footballers.
    /// </summary>
    [Serialized] public Material? GoalKeeperSleevesMaterial { get; private set; }
    [Serialized] public Material? GoalKeeperSocksMaterial { get; private set; }
    [Serialized] public Material? GoalKeeperGlovesMaterial { get; private set; }
    [Serialized] public Material? FootballerShirtMaterial { get; private set; }
    [Serialized] public Material? FootballerShortsMaterial { get; private set; }
    [Serialized] public Material? FootballerShoesMaterial { get; private set; }
    [Serialized] public Material? FootballerSocksMaterial { get; private set; }
}
