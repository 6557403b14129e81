using Engine;

namespace Game.Match.Pitch;

/// <summary>Hides a footballer who stands before the camera.</summary>
public sealed class FootballerRendererToggler : Component
{
    [Serialized] private SceneObject[] renderers = [];

    public void EnableRender() => SetActive(true);

    public void DisableRender() => SetActive(false);

    private void SetActive(bool active)
    {
        foreach (var renderer in renderers) renderer.SetActive(active);
    }
}
