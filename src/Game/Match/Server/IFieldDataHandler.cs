using Game.Match.Board;

namespace Game.Match.Server;

/// <summary>Knows both line-ups of a round as data: who stands on which node.</summary>
public interface IFieldDataHandler
{
    Dictionary<int, FieldData> LocalPlayerFieldData { get; }

    /// <summary>By the nodes of this client.</summary>
    Dictionary<int, FieldData> OpponentPlayerFieldData { get; }

    Stadium Stadium { get; set; }

    void Setup(Stadium stadium);

    Dictionary<int, FieldData> PrepareFieldData(IEnumerable<Node> nodes);

    void SetupInternal();

    void Clear();

    /// <summary>Takes down the line-up and asks for the round.</summary>
    void PlayerPressedReady();

    void SetOpponentFieldData(IEnumerable<FieldData> fieldData);
}
