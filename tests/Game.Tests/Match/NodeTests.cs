/*
 * Checks the nodes of the pitch: their numbering and mirroring, their opening and closing for a
 * preparation, and the searches by distance, occupant and line. Nodes 0 to 6 are the local half
 * and 7 to 13 the opponent's, each counted from the keeper on. Markers and Locks draw one half as
 * seven characters in that order, so a whole state can be compared as a string.
 */
using System.Numerics;
using Foundation.Config;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Pitch;
using Rigward;
using Rules.Tables;

namespace Game.Tests.Match;

public sealed class NodeTests : IDisposable
{
    private readonly MatchPitch pitch = new();

    private NodeController Nodes => pitch.Nodes;

    public void Dispose() => pitch.Dispose();

    /// <summary>
    /// An 'o' is a marker in the Held state, a plus is a marker in another state, and a dot is a
    /// node on which no marker was found.
    /// </summary>
    private string Markers(bool local) => string.Concat(Nodes.GetNodes(local).Select(node =>
        node.Owner.GetComponentInChildren<NodeMarker>() is { } marker ? marker.State is NodeMarker.States.Held ? 'o' : '+' : '.'));

    private string Locks(bool local) => string.Concat(Nodes.GetNodes(local).Select(node => node.IsLocked ? 'x' : '.'));

    /// <summary>The first stadium: two defenders, one midfielder, three forwards on each side.</summary>
    [Fact]
    public void NodesAreNumberedFromTheKeeperOnAndMirroredAcrossTheMiddle()
    {
        Assert.Equal([2, 1, 3], ConfigurationService.Get<Formations>()[pitch.Tier.FormationId].RowColumnCount);
        // A keeper and lines of 2, 1 and 3 make seven nodes a side. Each line is mirrored within
        // itself: 1 belongs to 9 and 2 to 8, while the lone midfielder 3 belongs to 10. Mirroring
        // twice leads back to the start, and -1 for no node stays -1.
        Assert.Equal([7, 9, 8, 10, 13, 12, 11], Enumerable.Range(0, 7).Select(Nodes.MirrorNodeIndex));
        Assert.Equal([0, 2, 1, 3, 6, 5, 4], Enumerable.Range(7, 7).Select(Nodes.MirrorNodeIndex));
        Assert.Equal(-1, Nodes.MirrorNodeIndex(-1));
        // A line that is not full takes its positions from the left: two defenders stand left and
        // centre, and a single midfielder stands left.
        FieldPosition[] positions = [FieldPosition.GoalKeeper, FieldPosition.DefenderLeft, FieldPosition.DefenderCenter, FieldPosition.MidfielderLeft, FieldPosition.ForwardLeft, FieldPosition.ForwardCenter, FieldPosition.ForwardRight];
        Assert.Equal(positions, Enumerable.Range(0, 7).Select(FieldPositionCalculator.GetPuppetPosition));
        foreach (var node in Nodes.GetAllLocalNodes())
        {
            Assert.Equal(FieldPositionCalculator.GetPuppetPosition(node.Index), FieldPositionCalculator.GetPuppetPosition(node.MirrorNode!.Index));
            // The whole position changes its sign, so the middle of the pitch has to lie at the
            // origin. The directions below are compared with a tolerance because they may carry
            // rounding errors.
            Assert.Equal(-node.Transform.Position, node.MirrorNode.Transform.Position);
            Assert.True(Vector3.Distance(-node.Transform.Forward, node.MirrorNode.Transform.Forward) < 1e-4f);
        }
    }

    [Fact]
    public void APreparationOpensThePlayersHalfAndEndsWithAllClosed()
    {
        pitch.Place(0, MatchPitch.Any<GoalKeeper>());
        pitch.Place(2, MatchPitch.Any<Defender>());
        pitch.Place(8, MatchPitch.Any<Defender>(1));
        // On the player's half the keeper's node is locked and the defender's on node 2 is not.
        // The opponent's half is locked as a whole.
        Assert.Equal(("x......", "xxxxxxx"), (Locks(true), Locks(false)));

        Nodes.ActivateNodes(true);
        Nodes.ToggleNodesInstantly(false, false);
        Nodes.UpdateNodes(true, true);
        // On the player's half free nodes show a marker as well, on the other half only the
        // occupied node 8 does, which is second in its string.
        Assert.Equal(("o+o++++", ".o....."), (Markers(true), Markers(false)));
        pitch.Field.RemoveFootballerFromNode(Nodes.IndexToNode(2)!);
        pitch.Place(3, MatchPitch.Any<Defender>());
        // UpdateNodes is not called again: taking him off node 2 and placing one on node 3 has to
        // change the markers by itself.
        Assert.Equal("o++o+++", Markers(true));

        Nodes.DisableAllNodes();
        Assert.Equal((".......", "......."), (Markers(true), Markers(false)));
        Assert.Equal(("xxxxxxx", "xxxxxxx"), (Locks(true), Locks(false)));
    }

    [Fact]
    public void TheNearestNodeIsFoundWithinReach()
    {
        var (left, right) = (Nodes.IndexToNode(1)!, Nodes.IndexToNode(2)!);
        var half = Vector3.Distance(left.Transform.Position, right.Transform.Position) / 2;
        var between = (left.Transform.Position + right.Transform.Position) / 2;
        // The point lies halfway between both, and a distance equal to the reach still counts. In
        // this tie the search with a reach gives the later node of the list, and the one without
        // gives the earlier. Callers that depend on a tie would notice a change of the comparison.
        Assert.Same(right, Nodes.GetClosestNodeTo(between, half, [left, right]));
        Assert.Same(left, Nodes.GetClosestNodeTo(between, [left, right]));
        Assert.Null(Nodes.GetClosestNodeTo(between, half - 0.01f, [left, right]));
        // An empty list does not mean that nothing is found: all nodes are searched then.
        Assert.Same(Nodes.IndexToNode(7), Nodes.GetClosestNodeTo(new Vector3(0, 0, 9), 100, []));
        Assert.Same(left, Nodes.GetNodeAt(left.Transform.Position));
    }

    [Fact]
    public void FootballersAreFoundByHalfAndLine()
    {
        pitch.Place(0, MatchPitch.Any<GoalKeeper>());
        pitch.Place(7, MatchPitch.Any<GoalKeeper>());
        pitch.Place(9, MatchPitch.Any<Defender>());
        // The types given here are left out, so the opponent's keeper on node 7 is missing. An
        // empty list leaves nobody out, and without a side both halves are searched.
        Assert.Equal([9], Nodes.GetAllNodesWithFootballers(true, [typeof(GoalKeeperNode)]).Select(node => node.Index));
        Assert.Equal([0, 7, 9], Nodes.GetAllNodesWithFootballers([]).Select(node => node.Index));
        // The defender stands only on the opponent's half. Asking for the same id on the player's
        // half has to give null.
        Assert.Equal(9, Nodes.GetNodeWithFootballerId(MatchPitch.Any<Defender>().Id, isOpponent: true)?.Index);
        Assert.Null(Nodes.GetNodeWithFootballerId(MatchPitch.Any<Defender>().Id, isOpponent: false));
        Assert.Equal(7, Nodes.GetFirstNodeByType<GoalKeeperNode>(isOpponent: true)?.Index);
        Assert.Equal([4, 5, 6], Nodes.GetAllNodesByType(typeof(IForwardNode), isOpponent: false).Select(node => node.Index));
    }

    /// <summary>
    /// No formation has the id 99, and the message has to name it so that a wrong table entry can
    /// be found.
    /// </summary>
    [Fact]
    public void AFormationThatDoesNotExistIsNamed() => Assert.Contains("99", Assert.Throws<ArgumentException>(() => Nodes.InstantiateNodes(99)).Message);
}
