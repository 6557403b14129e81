namespace Engine;

/// <summary>Plays one clip at a time. Its changes are heard without clicks: volumes glide over a few milliseconds.</summary>
public sealed class AudioSource
{
    private readonly AudioMixer mixer;
    private AudioClip? clip;
    private double frame;
    private double? startsAt;
    private bool playing;
    private bool rewinds;
    private float gain;

    internal AudioSource(AudioMixer mixer) => this.mixer = mixer;

    public AudioClip? Clip
    {
        get => clip;
        set
        {
            lock (mixer.Gate)
            {
                if (clip == value) return;
                (clip, frame, playing, rewinds, gain) = (value, 0, false, false, 0);
            }
        }
    }

    public bool Loop { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>2 plays an octave higher and twice as fast.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>Decibels by which this sound lowers all that loops.</summary>
    public float Duck { get; set; }

    public bool IsPlaying => playing;

    /// <summary>Seconds from the clip's beginning.</summary>
    public float Time
    {
        get => rewinds ? 0 : (float)(frame / AudioClip.Rate);
        set
        {
            lock (mixer.Gate) (frame, rewinds) = (Math.Max(0, value) * (double)AudioClip.Rate, false);
        }
    }

    public void Play() => Start(null);

    /// <param name="time">On the mixer's clock.</param>
    public void PlayScheduled(double time) => Start(time);

    /// <summary>Keeps the place.</summary>
    public void Pause()
    {
        lock (mixer.Gate) playing = false;
    }

    /// <summary>The next start is at the beginning.</summary>
    public void Stop()
    {
        lock (mixer.Gate) (playing, rewinds) = (false, true);
    }

    internal float DuckNow => playing && startsAt is null ? Duck : 0;

    /// <summary>Adds what sounds in the next frames to the sum.</summary>
    internal void Mix(Span<float> sum, double now, float ducked)
    {
        if (!playing && gain <= 0) return;
        if (startsAt is { } time)
        {
            if (time > now) return;
            startsAt = null;
        }
        if (clip?.Samples is not { } samples)
        {
            if (!Loop) playing = false;
            return;
        }
        var frames = samples.Length / 2;
        var target = playing ? Volume * (Loop ? ducked : 1) : 0;
        var step = (target - gain) / (sum.Length / 2);
        for (var i = 0; i < sum.Length; i += 2)
        {
            gain += step;
            if (frame >= frames)
            {
                if (!Loop)
                {
                    (playing, gain, frame) = (false, 0, 0);
                    return;
                }
                frame %= frames;
            }
            var here = (int)frame;
            var next = here + 1 < frames ? here + 1 : Loop ? 0 : here;
            var part = (float)(frame - here);
            sum[i] += gain * (samples[here * 2] + (samples[next * 2] - samples[here * 2]) * part);
            sum[i + 1] += gain * (samples[here * 2 + 1] + (samples[next * 2 + 1] - samples[here * 2 + 1]) * part);
            frame += Pitch;
        }
        gain = target;
    }

    private void Start(double? time)
    {
        lock (mixer.Gate)
        {
            if (rewinds) frame = 0;
            rewinds = false;
            startsAt = time;
            playing = clip is not null;
            // A beginning is heard at once; only changes glide.
            gain = frame == 0 ? Volume : 0;
        }
    }
}
