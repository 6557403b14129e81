using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Passes the pointer on to the screens that asked for it: touch begin, move and end, in the order of registration. One per scene.</summary>
public sealed class InputManager : SceneSingleton<InputManager>
{
    /// <summary>The main camera, if none is named.</summary>
    [Serialized] private Camera? targetCamera;

    private readonly List<IInputManager> currentInputManagers = [];
    private bool inputBegan;

    /// <summary>A touch that begins while this is false is never heard.</summary>
    [Serialized] public bool InputEnabled { get; set; } = true;

    private static Input Input => GameLoop.Current.Input;

    public void RegisterInput(IInputManager inputManager)
    {
        if (!currentInputManagers.Contains(inputManager)) currentInputManagers.Add(inputManager);
    }

    public void UnregisterInput(IInputManager inputManager) => currentInputManagers.Remove(inputManager);

    /// <summary>Ends a touch under way and forgets all listeners.</summary>
    public void SwitchInputManagerToNone()
    {
        if (inputBegan) EndTouch();
        currentInputManagers.Clear();
    }

    /// <summary>0 to 1 across the camera's view, from the lower left corner.</summary>
    public Vector2 GetMousePositionOnViewport() => (targetCamera ?? Camera.Main)?.WindowToViewport(Input.Pointer) ?? default;

    /// <summary>The point of the world under the pointer, on the colliders of a layer; zero when there is none within 200 units.</summary>
    public Vector3 GetMousePositionOn(int layer) =>
        (targetCamera ?? Camera.Main) is not { } camera ? default
        : Physics.Raycast(camera.Transform.Position, camera.WindowToRay(Input.Pointer).Direction, 200, 1 << layer) ?? default;

    /// <summary>Finds the foremost UI element of a canvas under the pointer that is on the layer.</summary>
    public bool IsPointerOverUI(Canvas canvas, int layer, [NotNullWhen(true)] out SceneObject? hitUIObject)
    {
        IsPointerOverUI(canvas, out var hits);
        hitUIObject = hits.Find(hit => hit.Layer == layer);
        return hitUIObject is not null;
    }

    /// <param name="hitUIObjects">Foremost first.</param>
    public bool IsPointerOverUI(Canvas canvas, out List<SceneObject> hitUIObjects)
    {
        hitUIObjects = [];
        EventSystem.Current?.Raycast(Input.Pointer, hitUIObjects, canvas);
        return hitUIObjects.Count > 0;
    }

    /// <summary>After the UI has had the frame's pointer events.</summary>
    protected override void OnLateFrame()
    {
        if (!InputEnabled) return;
        if (Input.PointerWentDown)
        {
            inputBegan = true;
            foreach (var listener in currentInputManagers.ToArray()) listener.TouchBegin();
        }
        if (Input.PointerHeld && inputBegan)
        {
            // A listener may leave while it is told.
            for (var i = 0; i < currentInputManagers.Count; i++) currentInputManagers[i].TouchMove();
        }
        if (Input.PointerWentUp && inputBegan) EndTouch();
    }

    private void EndTouch()
    {
        inputBegan = false;
        foreach (var listener in currentInputManagers.ToArray()) listener.TouchEnd();
    }
}
