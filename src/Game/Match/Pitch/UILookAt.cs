using Engine;

namespace Game.Match.Pitch;

/// <summary>Keeps a flat thing in the world turned the way the main camera looks.</summary>
public sealed class UILookAt : Component
{
    protected override void OnFrame()
    {
        if (Camera.Main?.Transform is { } camera) Transform.LookAt(Transform.Position + camera.Forward, camera.Up);
    }
}
