using Engine;

namespace Game.Match.Pitch;

/// <summary>The meshes that have been built so far: footballers of one build share theirs.</summary>
internal static class BodyMeshes
{
    private static readonly Dictionary<(BodyShape, string Head, string Beard, string Hair, string Behind, string Worn, bool Gloves, BodyDetail), Mesh> Known = [];

    private static readonly Dictionary<Skeleton, Mesh> Shadows = [];

    static BodyMeshes() => GameLoop.Created += () =>
    {
        Known.Clear();
        Shadows.Clear();
    };

    public static Mesh Get(BodyShape shape, FootballerLook look, bool withGloves, BodyDetail detail)
    {
        var key = (shape, look.Head, look.Beard, look.Hair, look.Behind, look.Worn, withGloves, detail);
        if (!Known.TryGetValue(key, out var mesh)) Known[key] = mesh = new BodyMeshBuilder(shape, detail).Build(look, withGloves);
        return mesh;
    }

    /// <summary>A few boxes in a footballer's shape, and a soft spot below him.</summary>
    public static Mesh GetShadow(Skeleton skeleton)
    {
        if (!Shadows.TryGetValue(skeleton, out var mesh)) Shadows[skeleton] = mesh = new ShadowMeshBuilder().AddBody(skeleton).Build();
        return mesh;
    }
}
