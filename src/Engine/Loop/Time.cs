namespace Engine;

/// <summary>The clock of the running loop. All values stay the same within a frame.</summary>
public static class Time
{
    private static Clock Clock => GameLoop.Current.Clock;

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now => Clock.Now;

    /// <summary>Scaled seconds that this frame covers.</summary>
    public static float Delta => (float)Clock.Delta;

    public static float UnscaledDelta => (float)Clock.UnscaledDelta;

    /// <summary>Seconds since the start, whatever the scale.</summary>
    public static double RealNow => Clock.RealNow;

    public static long Frame => Clock.Frame;

    public static float Scale { get => (float)Clock.Scale; set => Clock.Scale = Math.Max(0, value); }

    public static float FixedStep { get => (float)Clock.FixedStep; set => Clock.FixedStep = Math.Max(0.001, value); }

    /// <summary>A longer frame counts as this many seconds of scaled time.</summary>
    public static float MaximumStep { get => (float)Clock.MaximumStep; set => Clock.MaximumStep = Math.Max(0.001, value); }

    /// <summary>The time of day, in UTC. Tests may set where it comes from.</summary>
    public static DateTime UtcNow => Clock.UtcNow();
}

/// <summary>Which seconds a wait counts.</summary>
public enum TimeKind { Scaled, Unscaled }
