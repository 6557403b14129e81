namespace Game.Progression;

public sealed class PrizeRoadManager
{
    public uint ReceiveAddPointsMessage(byte[] serverMessage) => default!;
}
