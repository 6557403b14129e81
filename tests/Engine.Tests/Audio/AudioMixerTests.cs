/*
 * Checks the mixer by the samples it returns, with no sound device. Tone makes clips of one
 * constant level, so a sample's value tells directly which sources are heard and how loud. Hear
 * mixes the next stretch of time into a buffer, and that call is what moves the sources and the
 * mixer's clock on.
 */
using Engine;

namespace Engine.Tests.Audio;

public class AudioMixerTests
{
    private readonly AudioMixer mixer = new();

    private static AudioClip Tone(bool loop, float seconds, short level = 16384)
    {
        var clip = new AudioClip(loop);
        // The factor 2 is for two interleaved channels. The default level, 16384 of 32768, is
        // heard as 0.5.
        clip.Complete([.. Enumerable.Repeat(level, (int)(seconds * AudioClip.Rate) * 2)]);
        return clip;
    }

    private float[] Hear(float seconds)
    {
        var heard = new float[(int)(seconds * AudioClip.Rate) * 2];
        mixer.Mix(heard);
        return heard;
    }

    private AudioSource Play(AudioClip clip)
    {
        var source = mixer.CreateSource();
        (source.Clip, source.Loop) = (clip, clip.Loop);
        source.Play();
        return source;
    }

    [Fact]
    public void ASoundEndsAndALoopGoesOn()
    {
        var once = Play(Tone(false, 0.1f));
        var loop = Play(Tone(true, 0.1f));
        // Both tones together give 0.5 + 0.5 = 1, with a wide tolerance.
        Assert.Equal(0.75f + 0.25f, Hear(0.05f)[0] + 0.02f, 0.1f);
        Hear(0.1f);
        Assert.Equal((false, true), (once.IsPlaying, loop.IsPlaying));
        // 0.25 seconds cover two and a half rounds of the loop, so a gap at the seam would show as
        // a sample away from 0.5.
        Assert.All(Hear(0.25f), sample => Assert.Equal(0.5f, sample, 0.01f));
    }

    [Fact]
    public void PausesFadeOutAndKeepThePlace()
    {
        var source = Play(Tone(true, 1));
        Hear(0.25f);
        source.Pause();
        // This buffer holds the whole fade, from nearly 0.5 down to 0. The place moves on with it,
        // to 0.25 + 0.01 = 0.26; only Stop sets it back to 0.
        var end = Hear(0.01f);
        Assert.Equal(0, end[^1], 0.01f);
        Assert.InRange(end[0], 0.45f, 0.5f);
        Assert.Equal(0.26f, source.Time, 0.001f);
        source.Stop();
        Assert.Equal(0, source.Time);
    }

    [Fact]
    public void ASoundThatIsNotReadyIsLeftOutAndALoopWaits()
    {
        var (late, music) = (new AudioClip(false), new AudioClip(true));
        var (effect, song) = (Play(late), Play(music));
        Hear(0.01f);
        music.Complete(new short[2000]);
        Assert.Equal((false, true, 0f), (effect.IsPlaying, song.IsPlaying, song.Time));
        late.Complete([.. Enumerable.Repeat((short)16384, 2000)]);
        // The song is made of zeros, so any other sample would come from the effect, which must
        // not start late once its clip is ready.
        Assert.All(Hear(0.01f), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void ALoopComesInAndGoesOnFadingWhenItsSourceIsTakenOver()
    {
        var source = mixer.CreateSource();
        (source.Clip, source.Loop, source.Fade) = (Tone(true, 1), true, 0.2f);
        source.Play();
        Assert.Equal(0, Hear(0.1f)[0], 0.01f);
        Assert.Equal(0.5f, Hear(0.1f)[^1], 0.01f);

        // The new clip is silent, so what is heard is the old loop, fading on after its source was
        // given away: 0.5, then 0.25 after half of the 0.2 seconds, then 0.
        source.Pause();
        (source.Clip, source.Loop) = (Tone(false, 1, level: 0), false);
        source.Play();
        var heard = Hear(0.1f);
        Assert.Equal(0.5f, heard[0], 0.01f);
        Assert.Equal(0.25f, heard[^1], 0.01f);
        Assert.Equal(0, Hear(0.1f)[^1], 0.01f);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void ScheduledSoundsWaitForTheirTimeAndLoudOnesLowerTheMusic()
    {
        var music = Play(Tone(true, 1));
        var sting = mixer.CreateSource();
        (sting.Clip, sting.Duck, sting.Volume) = (Tone(false, 1), 6, 0);
        // At volume 0 the sting adds nothing itself, but its Duck of 6 halves the music from 0.5
        // to 0.25. At the last buffer it has played for about half of its one second.
        sting.PlayScheduled(mixer.Time + 0.2);
        Assert.Equal(0.5f, Hear(0.1f)[^1], 0.01f);
        Hear(0.1f);
        for (var i = 0; i < 50; i++) Hear(0.01f);
        Assert.Equal(0.25f, Hear(0.01f)[^1], 0.01f);
        Assert.True(music.IsPlaying);
    }
}
