using Game.Match.Board;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>The server knows the player's own line-up already, and tells the opponent's when he is ready.</summary>
public sealed class PvPFieldDataHandler : FieldDataHandler
{
    public void ParseOpponentFieldData(int goalKeeperId, IEnumerable<PlayerState> footballers)
    {
        var (told, keeper) = (footballers.Select(CreateFieldDataFrom).ToList(), CreateFieldDataForGoalKeeper(goalKeeperId));
        if (!told.Exists(footballer => footballer.NodeIndex == keeper.NodeIndex)) told.Add(keeper);
        SetOpponentFieldData(told);
    }

    /// <summary>For a server that lists field players only: it tells neither stars nor level of a keeper.</summary>
    private FieldData CreateFieldDataForGoalKeeper(int goalKeeperFootballerId) => new()
    {
        NodeIndex = Stadium.NodeController.GetFirstNodeByType<GoalKeeperNode>(isOpponent: true)!.Index,
        FootballerId = goalKeeperFootballerId,
        FootballerLevel = 1,
    };

    /// <summary>Positions are told as their owner counts them.</summary>
    private FieldData CreateFieldDataFrom(PlayerState playerState) => new()
    {
        NodeIndex = Stadium.NodeController.MirrorNodeIndex((int)playerState.Position),
        FootballerId = (int)playerState.FootballerId,
        FootballerStars = (int)playerState.Stars,
        FootballerLevel = (int)playerState.FootballerLevel,
    };
}
