namespace Game.Match.Modes;

public interface IKickoffHandler
{
    int GetKickoffPlayer();
}

public sealed class PVPKickoffHandler : IKickoffHandler
{
    public int GetKickoffPlayer() => default!;
}
