/*
 * Holds both line-ups of a round as data, keyed by node index. Setup must come first, because the
 * halves are read from the Stadium's nodes. PlayerPressedReady describes the player's footballers
 * afresh and hands both line-ups to the ready handler that is loaded at that moment. The
 * opponent's half is filled separately, through SetOpponentFieldData or by a subclass.
 */
using Engine;
using Engine.Container;
using Game.Match.Board;

namespace Game.Match.Server;

/// <summary>What the handlers of all kinds of matches have in common.</summary>
public abstract class FieldDataHandler : Component, IFieldDataHandler
{
    [Inject] private GameplayNetworkManager gameplayNetworkManager = null!;

    public Dictionary<int, FieldData> LocalPlayerFieldData { get; private set; } = [];

    public Dictionary<int, FieldData> OpponentPlayerFieldData { get; protected set; } = [];

    public Stadium Stadium { get; set; } = null!;

    public void Setup(Stadium stadium)
    {
        // Set before SetupInternal, so that an override can already use the Stadium.
        Stadium = stadium;
        SetupInternal();
    }

    public virtual void SetupInternal() { }

    public void Clear()
    {
        LocalPlayerFieldData.Clear();
        OpponentPlayerFieldData.Clear();
    }

    public virtual void PlayerPressedReady()
    {
        // Replaces the dictionary instead of refilling it: a reference taken earlier keeps the old
        // line-up.
        LocalPlayerFieldData = PrepareHalf(isOpponent: false);
        gameplayNetworkManager.ReadyRequestHandler.SendRequestForRound(LocalPlayerFieldData, OpponentPlayerFieldData);
    }

    /// <summary>
    /// Throws when two nodes yield the same index, so an override of IndexOf must keep the numbers
    /// distinct.
    /// </summary>
    public Dictionary<int, FieldData> PrepareFieldData(IEnumerable<Node> nodes) => nodes.Select(Describe).ToDictionary(data => data.NodeIndex);

    public void SetOpponentFieldData(IEnumerable<FieldData> fieldData)
    {
        // Emptied before the argument is enumerated, so don't pass a lazy query over this same
        // dictionary.
        OpponentPlayerFieldData.Clear();
        // Two on one place would be the server's mistake. It must not cost the others.
        foreach (var footballer in fieldData) OpponentPlayerFieldData[footballer.NodeIndex] = footballer;
    }

    protected Dictionary<int, FieldData> PrepareHalf(bool isOpponent) => PrepareFieldData(Stadium.NodeController.GetAllNodesWithFootballers(isOpponent, []));

    /// <summary>The number by which the line-up knows the node.</summary>
    protected virtual int IndexOf(Node node) => node.Index;

    private FieldData Describe(Node node)
    {
        // Only for occupied nodes: an empty one has no avatar to describe.
        var footballer = node.AvatarInNode!;
        return new FieldData
        {
            NodeIndex = IndexOf(node),
            FootballerId = footballer.FootballerData.Footballer.Id,
            FootballerStars = footballer.StatsHandler.Stars,
            FootballerLevel = footballer.StatsHandler.Level,
        };
    }
}
