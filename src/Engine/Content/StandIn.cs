using SkiaSharp;

namespace Engine;

/// <summary>What code gets in place of a part that content names and that is not there, so that the rest goes on: it is never seen, and does nothing.</summary>
internal static class StandIn
{
    /// <summary>Null when nothing can stand in for the type.</summary>
    public static object? For(Type type)
    {
        if (type == typeof(Picture)) return new Picture(new PixelSource("nothing", SKImage.FromPixelCopy(new SKImageInfo(1, 1), new byte[4])));
        if (type != typeof(SceneObject) && (type.IsAbstract || !type.IsSubclassOf(typeof(Component)))) return null;
        var thing = new SceneObject("missing", inert: true);
        thing.AddComponent<RectTransform>();
        return type == typeof(SceneObject) ? thing : thing.GetComponent(type) ?? thing.AddComponent(type);
    }
}
