using Engine;

namespace Game.Match.Pitch;

/// <summary>Hides a footballer who stands before the camera.</summary>
public sealed class FootballerRendererToggler : Component
{
    [Serialized] private SceneObject[] renderers = [];

    public bool IsRendered { get; private set; } = true;

    public void EnableRender() => SetActive(true);

    public void DisableRender() => SetActive(false);

    private void SetActive(bool active)
    {
        IsRendered = active;
        foreach (var renderer in renderers) renderer.SetActive(active);
    }
}
