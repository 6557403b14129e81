using System.Numerics;
using Engine;
using Foundation.Core;

namespace Game.Match.Pitch;

/// <summary>Plays the bursts of the pitch. Those that are over are used again.</summary>
public sealed class PitchBursts : SceneSingleton<PitchBursts>
{
    private readonly List<ParticleEffect> effects = [];

    [Serialized] public BurstTable Table { get; private set; } = new();

    public void Play(ParticleKind kind, Vector3 place)
    {
        var effect = effects.Find(static effect => !effect.IsPlaying) ?? NewEffect();
        effect.Kind = kind;
        effect.Transform.Position = place;
        effect.Play();
    }

    /// <summary>What the table has for a moment, all at one place.</summary>
    public void Play(string moment, Vector3 place)
    {
        if (!Table.Moments.TryGetValue(moment, out var bursts)) return;
        foreach (var burst in bursts) Play(burst.Kind, place);
    }

    private ParticleEffect NewEffect()
    {
        var thing = new SceneObject("Burst") { Layer = Owner.Layer };
        thing.SetParent(Owner);
        var effect = thing.AddComponent<ParticleEffect>();
        effect.SortingOrder = 30;
        effects.Add(effect);
        return effect;
    }
}
