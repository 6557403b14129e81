/*
 * Checks how sounds share a limited number of voices, how the switches for effects and music work
 * and are stored, and how one fade replaces another. Each test gets its own game loop and an empty
 * data folder, so stored switches neither come from nor reach other tests. The first test fills a
 * pool by hand with samples from Sample, while the others use AudioManager.Instance.
 */
using Engine;
using Game.Core;
using Game.Ui.Audio;

public class AudioTests : IDisposable
{
    private readonly GameLoop loop = new();
    /// <summary>
    /// Field initializers run before the constructor's body, so this still catches the folder that
    /// Dispose has to restore.
    /// </summary>
    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public AudioTests()
    {
        App.DataFolder = folder;
        // The base path has to be set again after each change of the data folder, here and in
        // Dispose, so that storage follows it.
        LocalPersistenceService.SetBasePath();
    }

    public void Dispose()
    {
        loop.Dispose();
        App.DataFolder = formerFolder;
        LocalPersistenceService.SetBasePath();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Fills the clip with silence at once, so no loading has to be awaited. The clip must be
    /// complete before it is played, and it is long enough to outlast the few steps of the test.
    /// </summary>
    private static AudioSample Sample(AudioSample.PriorityType priority, bool loops = false)
    {
        var clip = new AudioClip(loops);
        clip.Complete(new short[AudioClip.Rate * 4]);
        var sample = new AudioSample { audioEvent = new AudioEvent { Name = $"{priority}" }, clips = [clip], loop = loops, priority = priority };
        sample.Initialize();
        return sample;
    }

    [Fact]
    public void ANewSoundTakesTheVoiceOfALessImportantOneOrOfTheLatestEqual()
    {
        const AudioSample.PriorityType low = AudioSample.PriorityType.Low, medium = AudioSample.PriorityType.Medium, high = AudioSample.PriorityType.High;
        var pool = new AudioSourcePool { tally = 3 };
        pool.Initialize(loop.Audio);
        foreach (var sample in new[] { Sample(high, loops: true), Sample(medium), Sample(high) })
        {
            // A step before each sound gives them different starting times, which decide later
            // which of two equal ones is the latest.
            loop.Step();
            pool.GetFreeSource(low)!.Play(sample, null, 1, null, 0);
        }
        // The voices now hold high, medium and high. A low sound finds none to take, while a
        // medium one may take its equal and a high one the less important, both voice 1.
        Assert.Null(pool.GetFreeSource(low));
        Assert.Same(pool.AudioSources[1], pool.GetFreeSource(medium));
        Assert.Same(pool.AudioSources[1], pool.GetFreeSource(high));
        loop.Step();
        pool.AudioSources[1].Play(Sample(high), null, 1, null, 0);
        // All three are high now. Voice 1 began last, so it is the one to give way, and the
        // looping voice 0 plays on.
        Assert.Same(pool.AudioSources[1], pool.GetFreeSource(high));
    }

    [Fact]
    public void SwitchesHoldSoundsBackAndOutliveTheProgram()
    {
        var audio = AudioManager.Instance;
        var click = AudioEvents.buttonclickevent;
        // Clips become ready in real time, not in the loop's, so the wait has to follow the real
        // clock.
        Assert.True(loop.RunUntil(() => audio.SampleDictionary.Entries.All(sample => sample!.clips.All(clip => clip.IsReady)), realTime: true));
        click.Trigger();
        Assert.True(click.IsPlaying);
        Assert.True(loop.RunUntil(() => !click.IsPlaying));

        audio.SetSoundFXEnabled(false);
        click.Trigger();
        Assert.False(click.IsPlaying);
        AudioEvents.backgroundmusicEvent.TriggerIfNotPlaying();
        Assert.True(AudioEvents.backgroundmusicEvent.IsPlaying);
        // New AudioPersistence objects have to find the stored values, as they would after a
        // restart.
        Assert.Equal((false, true), (new AudioPersistence().SoundFXEnabled, new AudioPersistence().MusicEnabled));
    }

    [Fact]
    public void AFadeTakesOverFromTheOneBefore()
    {
        var (first, second) = (0, 0);
        var audio = AudioManager.Instance;
        audio.Fade(AudioSourcePoolType.Music, 0.3f, false, () => first++);
        loop.RunUntil(() => false, limit: 0.1);
        audio.Fade(AudioSourcePoolType.Music, 0.2f, true, () => second++);
        // Runs well past the end of both fades. The replaced one must never report its end, and
        // the new one does so exactly once.
        loop.RunUntil(() => false, limit: 1);
        Assert.Equal((0, 1), (first, second));
    }
}
