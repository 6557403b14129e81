namespace Engine;

/// <summary>A sound that sources can play. It may still be in the making: sources wait for one that loops, and leave out others.</summary>
public sealed class AudioClip(bool loop)
{
    public const int Rate = 44_100;

    private volatile short[]? samples;

    /// <summary>Made to be repeated without a seam.</summary>
    public bool Loop => loop;

    public bool IsReady => samples is not null;

    /// <summary>Seconds; 0 until the clip is ready.</summary>
    public float Length => (samples?.Length ?? 0) / 2f / Rate;

    /// <summary>Left and right in turn, 44,100 pairs a second.</summary>
    public void Complete(short[] stereo) => samples = stereo;

    internal short[]? Samples => samples;
}
