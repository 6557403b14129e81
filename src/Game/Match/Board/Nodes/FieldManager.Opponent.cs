/*
 * Brings the opponent's half in line with FieldDataHandler's data in two passes. The first takes
 * off whoever does not match and notes where he stood; the second fills the empty nodes. Someone
 * already seen moves over from his old position, while newcomers fall from above in turn. Keepers
 * are left out of the first pass and of the landing.
 */
using System.Numerics;
using Engine;
using Game.Footballers;
using Game.Match.Pitch;
using Rigward;

namespace Game.Match.Board;

/// <summary>The opponent's half, which the client learns of only when the round begins.</summary>
public sealed partial class FieldManager
{
    /// <summary>Newcomers fall in from there, one after the other.</summary>
    private const float FallHeight = 3.2f, FirstFall = 0.1f, NextFall = 0.07f;

    /// <summary>Brings the opponent's half in line with what the server has told of it. Whoever stands right stays.</summary>
    public void PlaceOpponentNodes()
    {
        var wanted = FieldDataHandler.OpponentPlayerFieldData;
        var places = new Dictionary<int, Vector3>();
        foreach (var node in Nodes.GetAllNodesWithFootballers(true, [typeof(GoalKeeperNode)]))
        {
            var avatar = node.AvatarInNode!;
            if (wanted.TryGetValue(node.Index, out var data) && IsShownBy(data, avatar)) continue;
            // Read before the removal and filed by footballer id, so that the second pass finds
            // him on whichever node he has now.
            places[avatar.Footballer.Id] = avatar.Transform.Position;
            RemoveFootballerFromNode(node);
        }
        // An existing keeper is neither removed nor replaced, even if the data names another.
        var hasKeeper = GetPuppet(RigTeam.Opponent, FieldPosition.GoalKeeper).Exists();
        var delay = FirstFall;
        foreach (var (index, data) in wanted)
        {
            if (Nodes.IndexToNode(index) is not { } node || (node is GoalKeeperNode ? hasKeeper : !node.IsEmpty())) continue;
            // An unknown id is logged and its node left empty; the others are still placed.
            if (FootballersManager.Instance?.AllFootballers.GetFootballerById(data.FootballerId) is not { } footballer)
            {
                Log.Error($"The opponent has a footballer {data.FootballerId} on node {index}, whom this version does not know.");
                continue;
            }
            var avatar = PlaceFootballerToNode(node, FootballerInfoFactory.CreateFootballerInfo(footballer, data.FootballerLevel, data.FootballerStars));
            if (node is GoalKeeperNode) continue;
            // The delay grows before it is used: the first newcomer falls after 0.17 seconds, the
            // second after 0.24. Those who only move do not use up a turn.
            if (places.TryGetValue(data.FootballerId, out var former)) LandAsync(node, avatar, former).Forget();
            else LandAsync(node, avatar, node.Transform.Position + new Vector3(0, FallHeight, 0), delay += NextFall).Forget();
        }
    }

    public void CleanOpponentNodesInLocalClient(Type[] excludedNodeTypes)
    {
        foreach (var node in Nodes.GetAllNodesWithFootballers(true, excludedNodeTypes)) RemoveFootballerFromNode(node);
    }

    /// <summary>
    /// All three have to match. One who has gained a star is therefore taken off and placed anew,
    /// landing from the position he had.
    /// </summary>
    private static bool IsShownBy(FieldData data, FootballerAvatar avatar) =>
        avatar.Footballer.Id == data.FootballerId
        && avatar.StatsHandler.Stars == data.FootballerStars
        && avatar.StatsHandler.Level == data.FootballerLevel;
}
