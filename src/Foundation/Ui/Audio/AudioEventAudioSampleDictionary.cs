using System.Collections.Concurrent;
using System.Text.Json;
using Engine;
using Engine.Synthesis;
using Foundation.Core;

namespace Foundation.Ui.Audio;

/// <summary>Finds the sample of an event. The game's own holds every sound of the content, made from its recipe in the background.</summary>
public sealed class AudioEventAudioSampleDictionary : InspectorDictionary<AudioEvent, AudioSample>
{
    private const string Folder = "sounds/";

    /// <summary>What the player hears first is made first.</summary>
    private static readonly string[] Urgent = ["buttonclickevent", "backgroundmusicEvent"];

    /// <summary>By event: the making takes seconds, and the game can start anew within a process.</summary>
    private static readonly ConcurrentDictionary<string, Clip[]> Made = new();

    public static AudioEventAudioSampleDictionary FromRecipes(IReadOnlyList<string> names)
    {
        var sounds = names.Select(Find).ToArray();
        foreach (var (recipe, sample) in sounds)
        {
            if (recipe.Play.Next is not { } next) continue;
            sample.nextAudioEvent = Array.Find(sounds, sound => sound.Recipe.Event == next).Sample?.audioEvent;
            if (sample.nextAudioEvent is null) Log.Error($"Sound \"{recipe.Event}\": there is no sound \"{next}\" to follow it.");
        }
        var dictionary = new AudioEventAudioSampleDictionary { Name = "Sounds" };
        dictionary.SetEntries([.. sounds.Select(sound => sound.Sample)]);

        var synth = new Synth(Palette.Parse(Read("palette")));
        var order = sounds.Where(sound => sound.Recipe is not { Layers.Length: 0, Score: null }).OrderBy(sound => !Urgent.Contains(sound.Recipe.Event)).ToArray();
        Task.Run(() => Render(synth, order)).Forget();
        return dictionary;
    }

    /// <summary>A sound that is missing or broken is silent.</summary>
    private static (Recipe Recipe, AudioSample Sample) Find(string name)
    {
        try
        {
            var recipe = Recipe.Parse(Read(name));
            return (recipe, ToSample(recipe));
        }
        catch (Exception e) when (e is FileNotFoundException or JsonException or FormatException or ArgumentException)
        {
            // The catalog has told of files that are missing.
            if (e is not FileNotFoundException) Log.Error($"Sound \"{name}\": {e.Message}");
            var silence = new Recipe { Event = name };
            return (silence, ToSample(silence));
        }
    }

    private static string Read(string name)
    {
        var assets = GameLoop.Current.Assets;
        var handle = assets.Load<string>(Folder + name);
        var text = handle.Result ?? throw new FileNotFoundException($"The sound \"{name}\" is missing.", handle.Error);
        assets.Release(handle);
        return text;
    }

    private static AudioSample ToSample(Recipe recipe)
    {
        var sample = new AudioSample
        {
            Name = recipe.Event,
            audioEvent = new AudioEvent { Name = recipe.Event },
            poolType = recipe.Group == "music" ? AudioSourcePoolType.Music : AudioSourcePoolType.SoundEffect,
            clips = [.. Enumerable.Range(0, recipe.Variants).Select(_ => new AudioClip(recipe.Loop))],
            loop = recipe.Loop,
            randomize = recipe.Play.Randomize,
            priority = Enum.Parse<AudioSample.PriorityType>(recipe.Play.Priority, ignoreCase: true),
            minimumTriggerIntervalInSeconds = (float)recipe.Play.Interval,
            pitchVariance = (float)recipe.Play.PitchVariance,
            duck = (float)recipe.Play.Duck,
        };
        sample.Initialize();
        return sample;
    }

    private static void Render(Synth synth, (Recipe Recipe, AudioSample Sample)[] sounds)
    {
        var known = Made.Count;
        foreach (var sound in sounds.Take(Urgent.Length)) Render(synth, sound.Recipe, sound.Sample);
        // A quarter of the machine: the first screens want the rest.
        var options = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 4) };
        Parallel.ForEach(sounds.Skip(Urgent.Length), options, sound => Render(synth, sound.Recipe, sound.Sample));
        if (Made.Count > known) GiveBackMemory();
    }

    /// <summary>The making takes thirty times the memory of what it makes, and a game that needs little more would keep all of it.</summary>
    private static void GiveBackMemory()
    {
        // Music plays by now, and the sound card has samples for some 20 ms. So most goes while the game runs on, and little is left for the collection that halts it.
        for (var i = 0; i < 6; i++)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
            Thread.Sleep(100);
        }
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    private static void Render(Synth synth, Recipe recipe, AudioSample sample)
    {
        try
        {
            var clips = Made.GetOrAdd(recipe.Event, _ => synth.Render(recipe));
            for (var i = 0; i < clips.Length; i++) sample.clips[i].Complete(clips[i].Samples);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"Sound \"{recipe.Event}\"");
        }
    }
}
