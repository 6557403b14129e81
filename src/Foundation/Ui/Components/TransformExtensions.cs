using Engine;

namespace Foundation.Ui;

public static class TransformExtensions
{
    /// <summary>The names from below <paramref name="upToParent"/> (null: from the root) down to the object.</summary>
    public static string GetPath(this Transform transform, Transform? upToParent = null, string? separator = null)
    {
        if (string.IsNullOrEmpty(separator)) separator = "/";
        if (transform == upToParent) return "";
        return transform.Parent == upToParent || transform.Parent is null
            ? transform.Name
            : transform.Parent.GetPath(upToParent, separator) + separator + transform.Name;
    }
}
