using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Values of shader properties by name or number. What a shader does not ask for is passed over.</summary>
public class ShaderValues : EngineObject
{
    private readonly List<Value> values = [];

    /// <summary>Counts the times that a value was set: a cheap test for "changed since".</summary>
    public int Version { get; private set; }

    /// <summary>Texture places that the values take.</summary>
    internal int TextureCount { get; private set; }

    public void Set(int property, float value) => Put(property, Kind.Float, new Vector4(value, 0, 0, 0));
    public void Set(int property, Vector2 value) => Put(property, Kind.Vector2, new Vector4(value, 0, 0));
    public void Set(int property, Vector3 value) => Put(property, Kind.Vector3, new Vector4(value, 0));
    public void Set(int property, Vector4 value) => Put(property, Kind.Vector4, value);
    public void Set(int property, Color value) => Put(property, Kind.Vector4, value.ToVector4());

    /// <summary>An array of vec4, such as the rows of joint matrices. The values are copied.</summary>
    public void Set(int property, ReadOnlySpan<Vector4> rows)
    {
        ref var value = ref Find(property);
        value.Kind = Kind.Array;
        if (value.Array?.Length != rows.Length) value.Array = new Vector4[rows.Length];
        rows.CopyTo(value.Array);
    }

    public void Set(int property, Texture? texture)
    {
        ref var value = ref Find(property);
        if (value.Kind != Kind.Texture) TextureCount++;
        (value.Kind, value.Texture) = (Kind.Texture, texture);
    }

    public void Set(string property, float value) => Set(ShaderProperty.Id(property), value);
    public void Set(string property, Vector2 value) => Set(ShaderProperty.Id(property), value);
    public void Set(string property, Vector3 value) => Set(ShaderProperty.Id(property), value);
    public void Set(string property, Vector4 value) => Set(ShaderProperty.Id(property), value);
    public void Set(string property, Color value) => Set(ShaderProperty.Id(property), value);
    public void Set(string property, Texture? texture) => Set(ShaderProperty.Id(property), texture);

    /// <summary>Zero for a property that was never set.</summary>
    public Vector4 GetVector(int property)
    {
        foreach (var value in values)
            if (value.Property == property) return value.Vector;
        return default;
    }

    public float GetFloat(int property) => GetVector(property).X;

    public Color GetColor(int property)
    {
        var value = GetVector(property);
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    /// <summary>The place and size of a texture's part, which shaders read as the texture's name with "_ST".</summary>
    public void SetTextureArea(string property, Vector2 offset, Vector2 scale) => Set(property + "_ST", new Vector4(scale, offset.X, offset.Y));

    /// <summary>Hands all values to a program that is in use. Texture places from <paramref name="firstSlot"/> on are taken.</summary>
    internal unsafe void Apply(ShaderProgram program, int firstSlot = 0)
    {
        var slot = firstSlot;
        foreach (var value in values)
        {
            var location = program.Location(value.Property);
            if (location < 0) continue;
            if (value.Kind == Kind.Texture)
            {
                Rlgl.ActiveTextureSlot(slot);
                Rlgl.EnableTexture((value.Texture ?? Texture.White).Id);
                Rlgl.SetUniform(location, &slot, (int)ShaderUniformDataType.Int, 1);
                slot++;
            }
            else if (value.Kind == Kind.Array)
            {
                Gpu.SetUniform(location, value.Array);
            }
            else
            {
                var vector = value.Vector;
                Rlgl.SetUniform(location, &vector, (int)value.Kind, 1);
            }
        }
        Rlgl.ActiveTextureSlot(0);
    }

    protected void CopyTo(ShaderValues other)
    {
        other.TextureCount = TextureCount;
        foreach (var value in values) other.values.Add(value with { Array = (Vector4[]?)value.Array?.Clone() });
    }

    private void Put(int property, Kind kind, Vector4 vector)
    {
        ref var value = ref Find(property);
        (value.Kind, value.Vector) = (kind, vector);
    }

    private ref Value Find(int property)
    {
        Version++;
        var all = CollectionsMarshal.AsSpan(values);
        for (var i = 0; i < all.Length; i++)
            if (all[i].Property == property) return ref all[i];
        values.Add(new Value { Property = property });
        return ref CollectionsMarshal.AsSpan(values)[^1];
    }

    private enum Kind
    {
        Float = ShaderUniformDataType.Float,
        Vector2 = ShaderUniformDataType.Vec2,
        Vector3 = ShaderUniformDataType.Vec3,
        Vector4 = ShaderUniformDataType.Vec4,
        Texture = 100,
        Array,
    }

    private record struct Value
    {
        public int Property;
        public Kind Kind;
        public Vector4 Vector;
        public Vector4[]? Array;
        public Texture? Texture;
    }
}
