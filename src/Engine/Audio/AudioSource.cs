namespace Engine;

/// <summary>Plays one clip at a time. Its changes are heard without clicks: volumes glide, and what must give way to another sound fades beside it.</summary>
public sealed class AudioSource
{
    private const float ShortestFade = 0.001f;

    private readonly AudioMixer mixer;
    private AudioClip? clip;
    private double frame;
    private double? startsAt;
    private bool playing;
    private bool rewinds;

    /// <summary>From 0, silent, to 1: how far a sound has come in, or has not yet gone.</summary>
    private float presence;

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
                GiveWay();
                (clip, frame, playing, rewinds) = (value, 0, false, false);
            }
        }
    }

    public bool Loop { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>2 plays an octave higher and twice as fast.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>Decibels by which this sound lowers all that loops.</summary>
    public float Duck { get; set; }

    /// <summary>Seconds in which a loop comes in, and in which any sound goes that is ended early.</summary>
    public float Fade { get; set; }

    public bool IsPlaying => playing;

    /// <summary>Seconds from the clip's beginning.</summary>
    public float Time
    {
        get => rewinds ? 0 : (float)(frame / AudioClip.Rate);
        set
        {
            lock (mixer.Gate)
            {
                GiveWay();
                (frame, rewinds) = (Math.Max(0, value) * (double)AudioClip.Rate, false);
            }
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

    internal bool IsSilent => !playing && gain <= 0;

    /// <summary>Adds what sounds in the next frames to the sum.</summary>
    internal void Mix(Span<float> sum, double now, float ducked)
    {
        if (IsSilent) return;
        if (startsAt is { } time)
        {
            if (time > now) return;
            startsAt = null;
            Begin();
        }
        if (clip?.Samples is not { } samples)
        {
            playing &= Loop;
            gain = 0;
            return;
        }
        var frames = samples.Length / 2;
        var share = sum.Length / 2f / AudioClip.Rate / Math.Max(Fade, ShortestFade);
        presence = Math.Clamp(presence + (playing ? share : -share), 0, 1);
        var target = presence * Volume * (Loop ? ducked : 1);
        var step = (target - gain) / (sum.Length / 2);
        for (var i = 0; i < sum.Length; i += 2)
        {
            gain += step;
            if (frame >= frames)
            {
                if (!Loop)
                {
                    (playing, presence, gain, frame) = (false, 0, 0, 0);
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
            if (rewinds)
            {
                GiveWay();
                frame = 0;
            }
            rewinds = false;
            startsAt = time;
            playing = clip is not null;
            if (time is null) Begin();
        }
    }

    /// <summary>A first note is heard at once. A loop comes in, and what had been paused comes back.</summary>
    private void Begin()
    {
        if (frame == 0 && !(Loop && Fade > 0)) (presence, gain) = (1, Volume);
    }

    /// <summary>What is still heard goes on as a sound of its own, and fades.</summary>
    private void GiveWay()
    {
        if (gain <= 0) return;
        var leaving = (AudioSource)MemberwiseClone();
        leaving.playing = false;
        mixer.LetFade(leaving);
        (presence, gain) = (0, 0);
    }
}
