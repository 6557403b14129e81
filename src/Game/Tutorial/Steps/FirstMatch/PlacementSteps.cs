/*
 * Three placements that differ only in the card's index in the hand and the node it must reach.
 */
namespace Game.Tutorial;

public sealed class PlaceMFStep() : ExplainedPlacementStep(targetCardViewIndex: 0, targetNodeId: 3);

public sealed class PlaceDFStep() : ExplainedPlacementStep(targetCardViewIndex: 0, targetNodeId: 2);

public sealed class PlaceFWStep() : ExplainedPlacementStep(targetCardViewIndex: 1, targetNodeId: 4);
