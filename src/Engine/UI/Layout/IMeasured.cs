using System.Numerics;

namespace Engine;

/// <summary>A component that knows which size its object wants: texts, pictures, groups.</summary>
public interface IMeasured
{
    /// <param name="width">What it may take at most; texts wrap there.</param>
    Vector2 Measure(float width);
}

internal static class Measuring
{
    /// <summary>The size that an object wants: what its own components say, or else the one it has.</summary>
    public static Vector2 Measure(RectTransform rect, float width)
    {
        var components = rect.Owner.ComponentList;
        var wanted = new Vector2(float.NaN);
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IMeasured measured && components[i].Enabled && float.IsNaN(wanted.X)) wanted = measured.Measure(width);
        }
        if (float.IsNaN(wanted.X)) wanted = rect.Size;
        if (rect.Owner.GetComponent<LayoutElement>() is { } element)
        {
            if (element.Width >= 0) wanted.X = element.Width;
            if (element.Height >= 0) wanted.Y = element.Height;
        }
        return wanted;
    }
}
