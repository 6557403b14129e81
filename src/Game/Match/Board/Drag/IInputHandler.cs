using System.Numerics;
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Match.Modes;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>One kind of gesture on the pitch. Each call answers whether the handler took it.</summary>
public interface IInputHandler
{
    private const int PitchLayer = 6;

    /// <summary>Where the pointer touches the pitch; null beside it.</summary>
    static Vector3? PitchPoint
    {
        get
        {
            // The pitch is touched at the height of a knee, so that a footballer is found by his body as well as by his place.
            var point = InputManager.Instance?.GetMousePositionOn(PitchLayer) ?? default;
            return point == default ? null : point with { Y = 0 };
        }
    }

    private static LocalGameSettings Settings => GameplayManager.Instance!.GameSettings;

    bool OnBeginDrag();

    /// <param name="point">On the pitch; null beside it.</param>
    bool OnDrag(Vector3? point);

    bool OnEndDrag();

    /// <summary>Ends the gesture without any effect.</summary>
    void Clear();

    /// <summary>The footballer under the pointer, if he can be picked up and nothing lies over him.</summary>
    static (Node Node, FootballerAvatar Avatar)? GetClosestNodeWithAvatarToMouse()
    {
        if (EventSystem.Current is { IsPointerOverUI: true }) return null;
        if (GetClosestNodeToMouse() is not { IsLocked: false, AvatarInNode: { } avatar } node) return null;
        return avatar.FootballerData.DraggableBehaviour.CanDrag() ? (node, avatar) : null;
    }

    static Node? GetClosestNodeToMouse() => PitchPoint is { } point ? GetClosestNodeTo(point) : null;

    static Node? GetClosestNodeTo(Vector3 point) => StadiumManager.Instance.Stadium!.NodeController.GetClosestNodeTo(point, Settings.MaxNodeDetectionRadius, []);

    /// <summary>A component of an open window; null while the window is closed.</summary>
    static T? GetComponentFrom<T>(Type uiType) where T : class
    {
        if (GameUIManager.Instance.GetInstanceFromType(uiType) is { } window) return window.GetComponent<T>();
        Debug.Log($"UIType: {uiType} is null");
        return null;
    }
}
