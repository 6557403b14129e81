using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

/// <summary>A running engine with one canvas, and a pointer that tests move in units from the stage's middle.</summary>
public sealed class UIScene : IDisposable
{
    public UIScene() => Canvas = new SceneObject("canvas").AddComponent<Canvas>();

    public GameLoop Loop { get; } = new();

    public Canvas Canvas { get; }

    public void Dispose() => Loop.Dispose();

    /// <summary>A rectangle by its middle, in units from its parent's middle.</summary>
    public T Add<T>(float x, float y, float width, float height, SceneObject? parent = null) where T : Component
    {
        var thing = new SceneObject(typeof(T).Name);
        thing.SetParent(parent ?? Canvas.Owner);
        var rect = thing.AddComponent<RectTransform>();
        (rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(width, height), new Vector2(x, y));
        return rect as T ?? thing.AddComponent<T>();
    }

    public void Point(float x, float y, bool held)
    {
        Loop.Input.SetPointer(Screen.ToWindow(new Vector2(x, y)), held);
        Loop.Step();
    }

    public void Click(float x, float y)
    {
        Point(x, y, true);
        Point(x, y, false);
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        for (var i = 0; i <= frames; i++)
        {
            var at = Vector2.Lerp(from, to, (float)i / frames);
            Point(at.X, at.Y, true);
        }
        Point(to.X, to.Y, false);
    }
}
