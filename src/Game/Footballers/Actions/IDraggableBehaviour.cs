/*
 * Decides whether a footballer can be dragged: yes by default, no for goalkeepers.
 */
namespace Game.Footballers;

public interface IDraggableBehaviour
{
    bool CanDrag() => true;
}

public sealed class FootballerDraggableBehaviour : IDraggableBehaviour;

public sealed class GoalKeeperDraggableBehaviour : IDraggableBehaviour
{
    public bool CanDrag() => false;
}
