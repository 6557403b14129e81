/*
 * Carry what the gestures ask for when a card or footballer is let go, with the cost worked out at
 * release.
 */
using Game.Footballers;
using Game.Match.Pitch;

namespace Game.Match.Board;

public readonly record struct PlacementEventArgs(int EnergyCostValue, Node TargetNode, FootballerCardView FootballerCardView);

public readonly record struct MergeEventArgs(int EnergyCostValue, Node TargetNode, FootballerCardView FootballerCardView);

public readonly record struct SwapEventArgs(FootballerAvatar Avatar, Node FromNode, Node TargetNode);
