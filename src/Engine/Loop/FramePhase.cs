namespace Engine;

/// <summary>The parts of a frame, in order. Systems of the engine take their turn in one of them.</summary>
public enum FramePhase
{
    /// <summary>Input has been read and the clock stands.</summary>
    Input,

    /// <summary>After the waits of the fixed steps: what flies, falls and touches.</summary>
    Physics,

    /// <summary>Press, drag, release, click.</summary>
    PointerEvents,

    /// <summary>After OnFrame, continuations, waits and routines: tweens, animators, timelines.</summary>
    Animation,

    /// <summary>After OnLateFrame: layout, then cameras.</summary>
    Layout,
    Draw,
}

/// <summary>Part of the engine that works once a frame.</summary>
public interface IFrameSystem
{
    void Run();
}
