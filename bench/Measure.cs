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

    public void Compare(string name, Action ours, Action plain, int timesPerRound = 1000) => Compare(name, ours, plain, timesPerRound, WallClock);

    /// <summary>By the processor's time for this thread: frames wait for the screen, and on a busy machine for others.</summary>
    public void CompareFrames(string name, Action ours, Action plain, int timesPerRound = 60) =>
        Compare(name, ours, plain, timesPerRound, static () => ProcessorClock.Microseconds);

    /// <summary>For work that has no plainer form.</summary>
    public void Alone(string name, Action work, int timesPerRound = 1000)
    {
        var series = new Series(work, timesPerRound, WallClock);
        for (var round = 0; round < Rounds; round++) series.AddRound();
        Console.WriteLine($"{name,-48} {series}");
    }

    private static double WallClock() => Stopwatch.GetElapsedTime(0).TotalMicroseconds;

    private static void Compare(string name, Action ours, Action plain, int timesPerRound, Func<double> clock)
    {
        var (our, plainest) = (new Series(ours, timesPerRound, clock), new Series(plain, timesPerRound, clock));
        // In turns, so that whatever else the machine does weighs on both.
        for (var round = 0; round < Rounds; round++)
        {
            our.AddRound();
            plainest.AddRound();
        }
        Console.WriteLine($"{name,-48} {our}   plain {plainest}   x{our.Microseconds / plainest.Microseconds:0.0}");
    }

    private sealed class Series
    {
        private readonly Action work;
        private readonly int times;
        private readonly Func<double> clock;
        private readonly List<double> rounds = [];
        private long bytes;

        public Series(Action work, int times, Func<double> clock)
        {
            (this.work, this.times, this.clock) = (work, times, clock);
            for (var i = 0; i < times; i++) work();
        }

        /// <summary>The median round, per call.</summary>
        public double Microseconds => rounds.Order().ElementAt(rounds.Count / 2);

        public void AddRound()
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = clock();
            for (var i = 0; i < times; i++) work();
            rounds.Add((clock() - start) / times);
            bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        }

        public override string ToString() => $"{Microseconds,10:0.00} µs {(double)bytes / times / rounds.Count,8:0} B";
    }
}
