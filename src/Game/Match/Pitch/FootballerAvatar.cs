using Engine;
using Game.Footballers;

namespace Game.Match.Pitch;

public sealed class FootballerAvatar : Component
{
    public FootballerData FootballerData { get; private set; } = default!;
    public FootballerStatsHandler StatsHandler { get; private set; } = default!;
    public bool IsOpponent { get; private set; } = default!;
    public SceneObject ZoomInParticleVFX { get; private set; } = default!;
    public FootballerRendererToggler RendererToggler { get; private set; } = default!;
    public FootballerStatsViewHandler StatsViewHandler { get; private set; } = default!;
    public FootballerSilhouetteApplier SilhouetteApplier { get; private set; } = default!;
    public void VisualiseFootballerStats() { }
    public void SetActiveStars(bool active) { }
    public void SetHasBall(bool hasBall, bool resetLocalPosition) { }
    public void PlayMergeAnimation() { }
    public void ShowAsMergeable() { }
    public void ResetShowingAsMergeable() { }
    public void ShowAsSwappable(FootballerAvatar otherAvatar) { }
    public void ResetShowingAsSwappable() { }
}
