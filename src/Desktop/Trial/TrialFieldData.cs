/*
 * Holds the field data of both halves by node index; the opponent's half is replaced as a whole,
 * while the own half is left for others to fill.
 */
using Engine;
using Game.Match.Board;
using Game.Match.Server;

namespace Desktop.Trial;

/// <summary>What the server would tell of the two halves.</summary>
public sealed class TrialFieldData : Component, IFieldDataHandler
{
    public Dictionary<int, FieldData> LocalPlayerFieldData { get; } = [];
    public Dictionary<int, FieldData> OpponentPlayerFieldData { get; } = [];
    public Stadium Stadium { get; set; } = null!;

    public void Setup(Stadium stadium) => Stadium = stadium;

    public void Clear() => OpponentPlayerFieldData.Clear();

    public void PlayerPressedReady() { }

    public void SetOpponentFieldData(IEnumerable<FieldData> fieldData)
    {
        Clear();
        // Add throws when two entries share a node index; clearing first keeps earlier data from
        // colliding.
        foreach (var data in fieldData) OpponentPlayerFieldData.Add(data.NodeIndex, data);
    }
}
