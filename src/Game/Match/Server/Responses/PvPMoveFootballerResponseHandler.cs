/*
 * Carries out moves that the server has answered. The oldest open request tells which two nodes to
 * unlock; who goes where comes from the answer itself. On refusal both footballers are put back
 * and nothing else changes. On success the moves are first collected, then the nodes cleared, then
 * the footballers placed, and that order must stay.
 */
using Game.Footballers;
using Game.Match.Board;
using Google.Protobuf.Collections;
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface IMoveFootballerResponseHandler : IDisposable;

public sealed class PvPMoveFootballerResponseHandler : PvPResponseHandler, IMoveFootballerResponseHandler
{
    private readonly PvPMoveFootballerRequestHandler requests;

    public PvPMoveFootballerResponseHandler(ZelmoraGameServer gameServer, PvPMoveFootballerRequestHandler requests)
    {
        this.requests = requests;
        Listen<MoveFootballerResponse>(gameServer, OnMoveFootballerResponse);
    }

    private void OnMoveFootballerResponse(MoveFootballerResponse response)
    {
        // Taken for refusals too, or the next answer would be matched with the wrong nodes.
        var (from, to) = requests.TakeAnswered();
        if (response.Success is not { } success)
        {
            GiveBack(from);
            GiveBack(to);
            return;
        }
        Nodes.SetNodeLocked(from, false);
        Nodes.SetNodeLocked(to, false);
        // Filled as an array at once, while everybody still stands on his old node. A lazy query
        // would search for them after the clearing.
        var moves = GetFootballersMoveInfo(success.UpdatedFootballers);
        // Two may change places: both have to go before the first one comes.
        ClearAllMovingNodes(moves);
        PlaceAllNewMovedFootballers(moves);
    }

    private static MoveFootballerInfo[] GetFootballersMoveInfo(RepeatedField<PlayerState> updatedFootballers) =>
    [
        .. updatedFootballers.Select(moved =>
        {
            // The start is found by the footballer's id on the player's own half, not taken from
            // the request. If he is missing, it throws before anybody has been removed.
            var from = Nodes.GetNodeWithFootballerId((int)moved.FootballerId, isOpponent: false)
                ?? throw new InvalidOperationException($"Footballer {moved.FootballerId} has moved, but he is not on the pitch.");
            // His stats go along. A star that a card on its way to him would bring is not his.
            from.AvatarInNode!.ResetShowingAsMergeable();
            return new MoveFootballerInfo(from.AvatarInNode.FootballerData, from, Nodes.IndexToNode((int)moved.Position)!);
        }),
    ];

    private static void ClearAllMovingNodes(MoveFootballerInfo[] moves)
    {
        foreach (var move in moves)
        {
            Field.RemoveFootballerFromNode(move.FromNode);
            // With a swap between 3 and 5 the moves are 3 to 5 and 5 to 3, so both nodes are
            // cleared twice. The removal therefore also meets nodes that are already empty.
            Field.RemoveFootballerFromNode(move.ToNode);
        }
    }

    private static void PlaceAllNewMovedFootballers(MoveFootballerInfo[] moves)
    {
        foreach (var move in moves) Field.PlaceFootballerToNode(move.ToNode, move.TargetFootballerData);
    }

    private sealed record MoveFootballerInfo(FootballerData TargetFootballerData, Node FromNode, Node ToNode);
}
