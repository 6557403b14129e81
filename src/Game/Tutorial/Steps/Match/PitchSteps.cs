using Engine;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Server;

namespace Game.Tutorial;

/// <summary>Deals cards of the player's deck onto places of his hand; the others stay.</summary>
public sealed class GiveFootballerCardToHandStep : InstantStep
{
    [Serialized] private int[] footballerIds = [], slotIds = [];

    protected override void Execute() => MatchInPlay.Player.SetNewHand(MatchInPlay.Player.GetFootballerData(footballerIds), slotIds);
}

/// <summary>Writes footballers into a line-up. The opponent's comes onto the pitch when the preparation ends.</summary>
public sealed class AddFootballerToFieldDataStep : InstantStep
{
    [Serialized] private bool isLocal;
    [Serialized] private FieldData[] footballerInfo = [];

    protected override void Execute()
    {
        var handler = MatchInPlay.Field.FieldDataHandler;
        var lineUp = isLocal ? handler.LocalPlayerFieldData : handler.OpponentPlayerFieldData;
        foreach (var footballer in footballerInfo) lineUp.TryAdd(footballer.NodeIndex, footballer);
    }
}

/// <summary>Puts footballers onto the pitch at once.</summary>
public sealed class SpawnFootballerInFieldStep : InstantStep
{
    [Serialized] private FieldData[] footballerInfo = [];

    protected override void Execute()
    {
        foreach (var footballer in footballerInfo)
        {
            var node = MatchInPlay.Nodes.IndexToNode(footballer.NodeIndex) ?? throw new InvalidOperationException($"The pitch has no node {footballer.NodeIndex}.");
            MatchInPlay.Field.PlaceFootballerToNode(node, FootballerInfoFactory.CreateFootballerInfo(footballer.FootballerId, footballer.FootballerLevel, footballer.FootballerStars));
        }
    }
}

/// <summary>Nobody stays, except perhaps the player's keeper.</summary>
public sealed class CleanAllNodesStep : InstantStep
{
    [Serialized] private bool excludeGoalkeeper;

    protected override void Execute()
    {
        MatchInPlay.Field.CleanAllNodesInLocalClient(excludeGoalkeeper ? [typeof(GoalKeeperNode)] : []);
        MatchInPlay.Field.CleanOpponentNodesInLocalClient([]);
    }
}

/// <summary>Places that are locked do not offer themselves.</summary>
public sealed class ToggleAllNodesLockStep : InstantStep
{
    [Serialized] private bool allLocked;

    protected override void Execute()
    {
        foreach (var node in MatchInPlay.Nodes.GetAllLocalNodes()) node.Lock(allLocked);
    }
}
