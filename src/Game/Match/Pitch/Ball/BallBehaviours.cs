namespace Game.Match.Pitch;

/// <summary>Something that the ball can do by itself.</summary>
public interface IBallBehaviour
{
    BallMovementController MovementController { get; }
    BallRotateController RotateController { get; }

    void Act();
}

/// <summary>A behaviour that must be told more before it acts.</summary>
public interface IBehaviourData<in TData>
{
    void SetData(TData data);
}

public sealed class BallBehaviourController : BehaviourController<IBallBehaviour>;
