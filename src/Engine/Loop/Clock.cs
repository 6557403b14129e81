/*
 * Moves game time and real time on together, once for each counted frame.
 */
namespace Engine;

public sealed class Clock
{
    public double Now { get; private set; }
    public double Delta { get; private set; }
    public double UnscaledDelta { get; private set; }
    public double RealNow { get; private set; }
    public long Frame { get; private set; }
    public double Scale { get; set; } = 1;
    public double FixedStep { get; set; } = 0.02;
    public double MaximumStep { get; set; } = 1.0 / 3;

    public Func<DateTime> UtcNow { get; set; } = () => TimeProvider.System.GetUtcNow().UtcDateTime;

    internal void Advance(double seconds)
    {
        Frame++;
        UnscaledDelta = seconds;
        RealNow += seconds;
        // Capped before it is scaled: 2 seconds at Scale 0.5 give 1/3 × 0.5, about 0.167, while
        // RealNow gains the full 2.
        Delta = Math.Min(seconds, MaximumStep) * Scale;
        Now += Delta;
    }
}
