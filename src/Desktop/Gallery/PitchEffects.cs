/*
 * Ties three switches to effects of the match: the glow and the silhouettes turn on renderer
 * features, and the hologram works on the ball itself. OnDestroyed turns the two features off
 * again, as they are set on the shared renderer manager and not on this page.
 */
using System.Numerics;
using Engine;
using Foundation.Ui;
using Game.Match.Pitch;

namespace Desktop;

/// <summary>Switches the effects of a match on the pitch of its page: the glow of a merge, opponents as silhouettes, and the ball as a hologram.</summary>
public sealed class PitchEffects : Component
{
    [Serialized] private OnOffSwitch glow = null!;
    [Serialized] private OnOffSwitch silhouettes = null!;
    [Serialized] private OnOffSwitch hologram = null!;
    [Serialized] private ParticleKind merge = null!;

    protected override void OnStarted()
    {
        // Set before the handlers are attached, so this runs none of them.
        glow.IsOn = silhouettes.IsOn = hologram.IsOn = false;
        glow.OnValueChangedEvent += ShowGlow;
        silhouettes.OnValueChangedEvent += ShowSilhouettes;
        hologram.OnValueChangedEvent += ShowHologram;
    }

    protected override void OnDestroyed()
    {
        if (!GameLoop.IsRunning) return;
        UniversalRendererManager.Instance.SetRendererFeatureActive<BloomFeature>(false);
        UniversalRendererManager.Instance.SetRendererFeatureActive<SilhouetteFeature>(false);
    }

    private void ShowGlow(bool on)
    {
        UniversalRendererManager.Instance.SetRendererFeatureActive<BloomFeature>(on);
        // The burst belongs to switching on; switching off only ends the bloom.
        if (on) PitchBursts.Instance?.Play(merge, Vector3.UnitY);
    }

    private void ShowSilhouettes(bool on)
    {
        UniversalRendererManager.Instance.SetRendererFeatureActive<SilhouetteFeature>(on);
        // Without a WarmUp in the scenes the list is empty, and only the renderer feature changes.
        foreach (var opponent in GameLoop.Current.Scenes.FindFirst<WarmUp>()?.Opponents ?? [])
        {
            if (on) opponent.ConvertToSilhouette();
            else opponent.ConvertToOpaque();
        }
    }

    private static void ShowHologram(bool on)
    {
        // Looked up at each switch, so a ball that appeared later is found; without one nothing
        // happens.
        var ball = GameLoop.Current.Scenes.FindFirst<SpriteMultiMaterialApplier>();
        if (on) ball?.ApplyEffects();
        else ball?.Cleanup();
    }
}
