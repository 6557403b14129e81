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
        var (our, plainest) = (new Series(ours, timesPerRound), new Series(plain, timesPerRound));
        // In turns, so that whatever else the machine does weighs on both.
        for (var round = 0; round < Rounds; round++)
        {
            our.AddRound();
            plainest.AddRound();
        }
        Console.WriteLine($"{name,-48} {our}   plain {plainest}   x{our.Microseconds / plainest.Microseconds:0.0}");
    }

    /// <summary>For work that has no plainer form.</summary>
    public void Alone(string name, Action work, int timesPerRound = 1000)
    {
        var series = new Series(work, timesPerRound);
        for (var round = 0; round < Rounds; round++) series.AddRound();
        Console.WriteLine($"{name,-48} {series}");
    }

    private sealed class Series
    {
        private readonly Action work;
        private readonly int times;
        private readonly List<double> rounds = [];
        private long bytes;

        public Series(Action work, int times)
        {
            (this.work, this.times) = (work, times);
            for (var i = 0; i < times; i++) work();
        }

        /// <summary>The median round, per call.</summary>
        public double Microseconds => rounds.Order().ElementAt(rounds.Count / 2);

        public void AddRound()
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < times; i++) work();
            rounds.Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds / times);
            bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        }

        public override string ToString() => $"{Microseconds,10:0.00} µs {(double)bytes / times / rounds.Count,8:0} B";
    }
}
