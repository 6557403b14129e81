using System.Diagnostics;

namespace Bench;

/// <summary>A group of measurements. Each class that implements it is found and run.</summary>
internal interface IBenchmark
{
    void Run(Measure measure);
}

/// <summary>Times work beside the plainest code that does the same, and prints a line for each pair.</summary>
internal sealed class Measure
{
    private const int Rounds = 15;

    public void Compare(string name, Action ours, Action plain, int timesPerRound = 1000)
    {
        var (our, plainest) = (Time(ours, timesPerRound), Time(plain, timesPerRound));
        Console.WriteLine($"{name,-48} {our.Microseconds,10:0.00} µs {our.Bytes,8:0} B   plain {plainest.Microseconds,10:0.00} µs {plainest.Bytes,8:0} B   x{our.Microseconds / plainest.Microseconds:0.0}");
    }

    /// <summary>For work that has no plainer form.</summary>
    public void Alone(string name, Action work, int timesPerRound = 1000)
    {
        var (microseconds, bytes) = Time(work, timesPerRound);
        Console.WriteLine($"{name,-48} {microseconds,10:0.00} µs {bytes,8:0} B");
    }

    /// <summary>The median round, per call.</summary>
    private static (double Microseconds, double Bytes) Time(Action work, int times)
    {
        for (var i = 0; i < times; i++) work();
        var rounds = new double[Rounds];
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < Rounds; round++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < times; i++) work();
            rounds[round] = Stopwatch.GetElapsedTime(start).TotalMicroseconds / times;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Array.Sort(rounds);
        return (rounds[Rounds / 2], (double)bytes / times / Rounds);
    }
}
