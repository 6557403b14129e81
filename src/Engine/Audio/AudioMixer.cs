namespace Engine;

/// <summary>Sums all sources. The sound card asks it for samples on a thread of its own; without one, the frames move it on.</summary>
public sealed class AudioMixer : IFrameSystem
{
    private const float FullScale = 32768;
    private const float LoudestClean = 0.8f;

    private readonly List<AudioSource> sources = [];
    private readonly List<AudioSource> leaving = [];
    private long mixedFrames;
    private float ducked = 1;
    private float[] silent = [];

    internal Lock Gate { get; } = new();

    /// <summary>Seconds of sound that were asked for.</summary>
    public double Time => Interlocked.Read(ref mixedFrames) / (double)AudioClip.Rate;

    /// <summary>True while a sound card pulls.</summary>
    public bool HasDevice { get; internal set; }

    public AudioSource CreateSource()
    {
        var source = new AudioSource(this);
        lock (Gate) sources.Add(source);
        return source;
    }

    /// <summary>Left and right in turn, from -1 to 1.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (Gate)
        {
            var now = Time;
            var duck = 0f;
            foreach (var source in sources) duck = Math.Max(duck, source.DuckNow);
            Glide(MathF.Pow(10, -duck / 20), output.Length / 2f / AudioClip.Rate);
            foreach (var source in sources) source.Mix(output, now, ducked);
            foreach (var source in leaving) source.Mix(output, now, ducked);
            leaving.RemoveAll(source => source.IsSilent);
            Interlocked.Add(ref mixedFrames, output.Length / 2);
        }
        foreach (ref var sample in output) sample = Limit(sample / FullScale);
    }

    /// <param name="source">No longer plays, but is still heard.</param>
    internal void LetFade(AudioSource source) => leaving.Add(source);

    public void Run()
    {
        if (HasDevice) return;
        var frames = (int)(GameLoop.Current.Clock.UnscaledDelta * AudioClip.Rate);
        if (silent.Length < frames * 2) silent = new float[frames * 2];
        Mix(silent.AsSpan(0, frames * 2));
    }

    // Down in a twentieth of a second, up again in four tenths.
    private void Glide(float target, float seconds)
    {
        var share = Math.Min(1, seconds / (target < ducked ? 0.05f : 0.4f));
        ducked += (target - ducked) * share;
    }

    /// <summary>Bends what is too loud instead of cutting it.</summary>
    private static float Limit(float sample)
    {
        var size = MathF.Abs(sample);
        if (size <= LoudestClean) return sample;
        const float Rest = 1 - LoudestClean;
        return MathF.Sign(sample) * (LoudestClean + Rest * MathF.Tanh((size - LoudestClean) / Rest));
    }
}
