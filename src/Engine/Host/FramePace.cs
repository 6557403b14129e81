using Raylib_cs;

namespace Engine;

/// <summary>The real time that drives the frames. Everything else counts the seconds that it gets from here.</summary>
internal sealed class FramePace
{
    /// <summary>Whatever took longer was the computer's sleep, or somebody who holds the window: no time limit runs out meanwhile.</summary>
    private const double LongestFrameInSeconds = 1;

    private static readonly TimeProvider RealTime = TimeProvider.System;

    private long lastStep = RealTime.GetTimestamp(), lastFrame, lastDrawing;

    /// <summary>Seconds. Measurements set it to 0, because a processor that has rested is slower.</summary>
    public double ShortestFrame { get; set; }

    /// <summary>The next picture is due when it takes as long as the last one.</summary>
    public bool IsTimeToDraw => RealTime.GetTimestamp() >= lastFrame + (long)(ShortestFrame * RealTime.TimestampFrequency) - lastDrawing;

    private double LeftOfFrame => ShortestFrame - RealTime.GetElapsedTime(lastFrame).TotalSeconds;

    /// <summary>Seconds since the last time that this was asked, but never more than a frame may take.</summary>
    public double TakeSeconds()
    {
        var before = lastStep;
        lastStep = RealTime.GetTimestamp();
        return Math.Min(RealTime.GetElapsedTime(before, lastStep).TotalSeconds, LongestFrameInSeconds);
    }

    public void Draw(GameLoop loop)
    {
        var start = RealTime.GetTimestamp();
        loop.Draw();
        lastDrawing = RealTime.GetTimestamp() - start;
    }

    /// <summary>Only drivers that do not wait for the monitor leave something to wait for.</summary>
    public void EndFrame()
    {
        // PERF: the library keeps the processor busy for a twentieth of what it waits, so it gets only the last part of a millisecond.
        if (LeftOfFrame is > 0 and var left) Thread.Sleep((int)(left * 1000));
        if (LeftOfFrame is > 0 and var rest) Raylib.WaitTime(rest);
        lastFrame = RealTime.GetTimestamp();
    }
}
