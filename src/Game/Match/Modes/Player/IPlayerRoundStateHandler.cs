namespace Game.Match.Modes;

public interface IPlayerRoundStateHandler
{
    PlayerRoundState LocalPlayerRoundState { get; }
    void ResetReRollCountTo(int reRollCount);
    void SetIsHandDistributed(bool isHandDistributed);
    void OnReRollPressed();
}
