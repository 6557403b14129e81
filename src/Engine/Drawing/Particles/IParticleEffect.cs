namespace Engine;

/// <summary>Grains that fly, on a canvas or in the world.</summary>
public interface IParticleEffect
{
    ParticleKind? Kind { get; }

    /// <summary>False once the last grain has gone.</summary>
    bool IsPlaying { get; }

    /// <summary>From the beginning.</summary>
    void Play();

    /// <summary>No new grains come; those in the air fly on.</summary>
    void Stop();

    /// <summary>In place of the kind's own colours; each grain lies somewhere between the two.</summary>
    void SetColors(Color from, Color to);
}
