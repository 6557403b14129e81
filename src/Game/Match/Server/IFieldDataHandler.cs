using Game.Match.Board;

namespace Game.Match.Server;

public interface IFieldDataHandler
{
    Dictionary<int, FieldData> LocalPlayerFieldData { get; }
    Dictionary<int, FieldData> OpponentPlayerFieldData { get; }
    Stadium Stadium { get; set; }
    void Setup(Stadium stadium);
    void Clear();
    void PlayerPressedReady();
    void SetOpponentFieldData(IEnumerable<FieldData> fieldData);
}
