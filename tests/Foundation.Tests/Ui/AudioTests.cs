/*
 * Runs the audio code against the inherited Loop, whose audio clock the tests move with Step and
 * RunUntil. The voice and chain tests build their own pool or manager from the synthetic clips of
 * Sample, so lengths and priorities are known. The switch, animator and fade tests go through
 * AudioManager.Instance and the game's own events instead. The recipe test swaps the content
 * folder and listens to the log for the length of one call.
 */
using Engine;
using Foundation.Ui.Audio;

namespace Foundation.Tests.Ui;

public class AudioTests : CoreStage
{
    /// <summary>
    /// Builds a sample whose clip holds Rate * 4 values. The chain test measures such a sound at
    /// two seconds, so one second takes 2 * Rate values. The event is named after the priority, and
    /// loops goes to the clip and the sample alike.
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
        // Three voices for three sounds, so that each request after the loop has to take a voice
        // from somebody or get none.
        var pool = new AudioSourcePool { tally = 3 };
        pool.Initialize(Loop.Audio);
        foreach (var sample in new[] { Sample(low, loops: true), Sample(medium), Sample(high) })
        {
            // Time moves on before each Play, so no two sounds begin at the same moment and "the
            // latest" has one answer.
            Loop.Step();
            pool.GetFreeSource(low)!.Play(sample, null, 1, null, 0);
        }
        // Voice 0 holds the looping low sound and is not given up: an equal request gets null, and
        // even the high request below passes over it and takes the medium sound in voice 1.
        Assert.Null(pool.GetFreeSource(low));
        Assert.Same(pool.AudioSources[1], pool.GetFreeSource(medium));
        Assert.Same(pool.AudioSources[1], pool.GetFreeSource(high));
        Loop.Step();
        // Voices 1 and 2 now both play high sounds. Voice 1 began later, so it is the one an equal
        // request is offered.
        pool.AudioSources[1].Play(Sample(high), null, 1, null, 0);
        Assert.Same(pool.AudioSources[1], pool.GetFreeSource(high));
    }

    [Fact]
    public void ASoundLeadsToTheNextAndACircleOfThemEnds()
    {
        var (first, second, third) = (Sample(AudioSample.PriorityType.Low), Sample(AudioSample.PriorityType.High), Sample(AudioSample.PriorityType.Medium));
        (first.nextAudioEvent, second.nextAudioEvent, third.nextAudioEvent) = (second.audioEvent, third.audioEvent, first.audioEvent);
        var dictionary = new AudioEventAudioSampleDictionary().With("entries", new List<AudioSample?> { first, second, third });
        dictionary.Initialize();
        // The object stays inactive until With has put the dictionary in place, so the manager
        // first becomes active with its samples known.
        var audio = new SceneObject("audio", active: false).AddComponent<AudioManager>().With("sampleDictionary", dictionary);
        audio.Owner.SetActive(true);

        var began = Loop.Audio.Time;
        Assert.NotNull(audio.Play(first.audioEvent));
        Assert.True(Loop.RunUntil(() => !audio.IsPlaying(first.audioEvent)));
        // Each sound lasts two seconds and the next follows without a gap, hence the ends at 2, 4
        // and 6 seconds, give or take 0.1.
        Assert.Equal(2, Loop.Audio.Time - began, 0.1);
        Assert.True(audio.IsPlaying(second.audioEvent));
        Assert.True(Loop.RunUntil(() => !audio.IsPlaying(second.audioEvent)));
        Assert.Equal(4, Loop.Audio.Time - began, 0.1);
        Assert.True(Loop.RunUntil(() => !audio.IsPlaying(third.audioEvent)));
        Assert.Equal(6, Loop.Audio.Time - began, 0.1);
        // The third sound names the first as its successor, but the chain stops after one round
        // instead of playing forever.
        Assert.False(audio.IsPlaying(first.audioEvent));
    }

    [Fact]
    public void SwitchesHoldSoundsBackAndOutliveTheProgram()
    {
        var audio = AudioManager.Instance;
        var click = AudioEvents.buttonclickevent;
        // The static event and the asset loaded by path have to be one object, because the asserts
        // and lookups here go by identity.
        Assert.Same(click, Loop.Assets.Load<AudioEvent>("sounds/buttonclickevent").Result);
        // All of them take some seconds of one core, which a busy machine gives slowly.
        Assert.True(Loop.RunUntil(() => audio.SampleDictionary.Entries.All(sample => sample!.clips.All(clip => clip.IsReady)), limit: 600, realTime: true));
        click.Trigger();
        Assert.True(click.IsPlaying);
        Assert.True(Loop.RunUntil(() => !click.IsPlaying));
        var crowd = AudioEvents.audiencecheerlowevent;
        // The crowd sound is started halfway and paused at once, so it holds a position other than
        // zero while the effects are switched off.
        crowd.Trigger(normalizedPlaybackPosition: 0.5f);
        crowd.Pause();

        audio.SetSoundFXEnabled(false);
        // With effects off a trigger starts nothing, while the music below still plays: the two
        // switches are independent.
        click.Trigger();
        Assert.False(click.IsPlaying);
        AudioEvents.backgroundmusicEvent.TriggerIfNotPlaying();
        Assert.True(AudioEvents.backgroundmusicEvent.IsPlaying);
        // Fresh AudioPersistence objects know nothing of the manager's fields, so they can report
        // the switch only if SetSoundFXEnabled stored it.
        Assert.Equal((false, true), (new AudioPersistence().SoundFXEnabled, new AudioPersistence().MusicEnabled));

        audio.SetSoundFXEnabled(true);
        audio.Resume(crowd);
        crowd.Pause();
        // Had switching the effects off dropped the paused position, the resumed sound would have
        // begun at the start and its played time would be 0.
        Assert.NotEqual(0, audio.SampleDictionary[crowd]!.PlayedTime);
    }

    [Fact]
    public void SoundsThatAreMissingOrBrokenAreToldOfAndSilent()
    {
        var errors = new List<string>();
        void Note(LogLevel level, string text) => errors.Add(text);
        // The real content folder is remembered here and put back before the first assertion, as
        // is the log handler, so a failing assertion leaves neither changed.
        var (content, folder) = (Loop.Assets.ContentFolder, Directory.CreateTempSubdirectory().FullName);
        Directory.CreateDirectory(Path.Combine(folder, "sounds"));
        File.Copy(Path.Combine(content, "sounds/palette.json"), Path.Combine(folder, "sounds/palette.json"));
        // The JSON breaks off after the colon, so this recipe exists but cannot be parsed, unlike
        // "missing", which has no file.
        File.WriteAllText(Path.Combine(folder, "sounds/broken.json"), """{ "Event": """);
        File.WriteAllText(Path.Combine(folder, "sounds/leading.json"), """{ "event": "leading", "play": { "next": "broken" } }""");
        File.WriteAllText(Path.Combine(folder, "sounds/lost.json"), """{ "event": "lost", "play": { "next": "nowhere" } }""");
        Loop.Assets.ContentFolder = folder;
        Log.Written += Note;
        var sounds = AudioEventAudioSampleDictionary.FromRecipes(["missing", "broken", "leading", "lost"]).Entries;
        Log.Written -= Note;
        Loop.Assets.ContentFolder = content;
        Directory.Delete(folder, recursive: true);

        // Each requested name yields an entry in the order asked for, even where its recipe could
        // not be read.
        Assert.Equal(["missing", "broken", "leading", "lost"], sounds.Select(sample => sample!.audioEvent.Name));
        // "leading" keeps its successor because "broken" still has an entry, though a silent one.
        // "nowhere" was not in the list, so "lost" gets null.
        Assert.Equal([null, null, "broken", null], sounds.Select(sample => sample!.nextAudioEvent?.Name));
        // One error for each cause, in the order of the names: the absent file, the unreadable one
        // and the unknown successor. "leading" adds none.
        Assert.Equal(3, errors.Count);
        Assert.Contains("sounds/missing", errors[0]);
        Assert.Contains("broken", errors[1]);
        Assert.Contains("nowhere", errors[2]);
    }

    [Fact]
    public void AStateOfAnAnimatorIsHeard()
    {
        var animator = new SceneObject("referee").AddComponent<Animator>();
        // Watch has no behaviour and leaves for Whistle once Ends is true, so the sound can come
        // only from entering the second state.
        animator.Graph = (AnimatorGraph)DataAssetText.Read("""
            {
              "Parameters": { "Ends": "Bool" },
              "Layers": [{ "States": [
                { "Name": "Watch", "Transitions": [{ "To": "Whistle", "If": ["Ends"] }] },
                { "Name": "Whistle", "Behaviours": [{ "$type": "AudioPlayerStateBehaviour", "audioEvent": "sounds/singlewhistleevent" }] }
              ] }]
            }
            """, typeof(AnimatorGraph));
        var whistle = AudioManager.Instance.SampleDictionary[AudioEvents.singlewhistleevent]!;
        Loop.Step();
        // float.MinValue marks a sample that has not been played. The step before shows that Watch
        // alone leaves it so.
        Assert.Equal(float.MinValue, whistle.LastPlayedTime);
        animator.SetBool(Animator.Hash("Ends"), true);
        Loop.Step();
        Assert.NotEqual(float.MinValue, whistle.LastPlayedTime);
    }

    [Fact]
    public void AFadeTakesOverFromTheOneBefore()
    {
        var (first, second) = (0, 0);
        var audio = AudioManager.Instance;
        audio.Fade(AudioSourcePoolType.Music, 0.3f, false, () => first++);
        // The condition is never true, so the loop simply runs for the limit. The first fade, 0.3
        // seconds long, is replaced after 0.1.
        Loop.RunUntil(() => false, limit: 0.1);
        audio.Fade(AudioSourcePoolType.Music, 0.2f, true, () => second++);
        Loop.RunUntil(() => false, limit: 1);
        // One second is enough for both fades to end, so a count of 0 means the first callback was
        // dropped, not merely late.
        Assert.Equal((0, 1), (first, second));
    }
}
