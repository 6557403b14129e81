/*
 * Filters a footballer's behaviours by IsActing; the result is lazy, so each walk asks anew.
 */
namespace Game.Match.Pitch;

public interface IFootballerBehaviour
{
    bool IsActing { get; }
}

public sealed class FootballerBehaviourController : BehaviourController<IFootballerBehaviour>
{
    public IEnumerable<IFootballerBehaviour> GetActingBehaviours() => behaviours.Where(behaviour => behaviour.IsActing);
}
