/*
 * Decides whether a footballer may change places with a node: goalkeepers may not.
 */
namespace Game.Footballers;

public interface ISwappableBehaviour
{
    bool CanSwapWith(INode otherNode) => true;
}

public sealed class FootballerSwappableBehaviour : ISwappableBehaviour;

public sealed class GoalKeeperSwappableBehaviour : ISwappableBehaviour
{
    public bool CanSwapWith(INode otherNode) => false;
}
