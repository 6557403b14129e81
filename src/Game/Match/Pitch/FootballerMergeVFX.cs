using Engine;
using Foundation.Ui;

namespace Game.Match.Pitch;

/// <summary>The glow around a footballer who wins a star. Its animation ends it.</summary>
public sealed class FootballerMergeVFX : Component
{
    private static readonly int PlayMergeVFXHash = Animator.Hash("PlayMergeVFX");

    [Serialized] private SceneObject[] mergeVFXs = [];
    [Serialized] private Animator animator = null!;

    private bool isGlowing;

    public void PlayMergeVFX()
    {
        SetActive(true);
        animator.SetTrigger(PlayMergeVFXHash);
    }

    [Signal]
    public void DisableVFX() => SetActive(false);

    protected override void OnCreated() => DisableVFX();

    protected override void OnDeactivated() => DisableVFX();

    private void SetActive(bool active)
    {
        foreach (var effect in mergeVFXs) effect.SetActive(active);
        if (isGlowing == active) return;
        isGlowing = active;
        // He may still glow when the game closes.
        if (UniversalRendererManager.Instance is { } manager) manager.SetRendererFeatureActive<BloomFeature>(active);
    }
}
