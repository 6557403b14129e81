/*
 * Turns a JSON file into a Material in one pass over its members. Read loads the shader and
 * creates the material, Set handles the other members, and SetValue picks the type of each shader
 * value by its JSON form. Because the pass follows the order of the file, "Shader" has to come
 * before all else. Unknown members and unfit values throw, with the file named in most messages,
 * rather than being skipped.
 */
using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads materials: a JSON object with "Shader" (its key), if need be "Blend", "Cull", "DepthTest" and "DepthWrite", and "Values": numbers,
/// lists of 2 to 4 numbers, or colours like "#FFC421".
/// </summary>
public sealed class MaterialReader : IAssetReader
{
    public Type Type => typeof(Material);
    public IReadOnlyList<string> Endings { get; } = [".json"];

    public object Read(string key, string file)
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(file));
        Material? material = null;
        foreach (var member in document.RootElement.EnumerateObject())
        {
            // The shader stands first, so that nothing is set on nothing.
            if (member.Name == "Shader")
            {
                // The shader is loaded by its key through the game loop's assets, so
                // GameLoop.Current must be set before a material is read.
                var shader = GameLoop.Current.Assets.Load<Shader>(member.Value.GetString()!).Result;
                material = new Material(shader ?? throw new FormatException($"{file}: its shader did not load."));
            }
            else Set(material ?? throw new FormatException($"{file}: \"Shader\" must stand first."), member, file);
        }
        // Reached without a material only by an object with no members, such as {}; any other
        // member without a shader before it has thrown in the loop.
        if (material is null) throw new FormatException($"{file}: it names no \"Shader\".");
        material.Name = Path.GetFileNameWithoutExtension(file);
        return material;
    }

    private static void Set(Material material, JsonProperty member, string file)
    {
        // Names are compared by exact case: "blend" ends in the default branch and throws.
        switch (member.Name)
        {
            // Enum.Parse minds the case as well: "Additive" is read, "additive" throws.
            case nameof(Material.Blend): material.Blend = Enum.Parse<BlendMode>(member.Value.GetString()!); break;
            case nameof(Material.Cull): material.Cull = Enum.Parse<CullMode>(member.Value.GetString()!); break;
            case nameof(Material.DepthTest): material.DepthTest = member.Value.GetBoolean(); break;
            case nameof(Material.DepthWrite): material.DepthWrite = member.Value.GetBoolean(); break;
            case "Values":
                foreach (var value in member.Value.EnumerateObject()) SetValue(material, value, file);
                break;
            default: throw new FormatException($"{file}: a material has no \"{member.Name}\".");
        }
    }

    /// <summary>
    /// The JSON form alone decides the type that is set; whether the shader has a value of that
    /// name is not checked here.
    /// </summary>
    private static void SetValue(Material material, JsonProperty value, string file)
    {
        if (value.Value.ValueKind == JsonValueKind.Number)
        {
            material.Set(value.Name, value.Value.GetSingle());
            return;
        }
        if (value.Value.ValueKind == JsonValueKind.String)
        {
            // Every string is taken for a colour, so one that Color.Parse rejects throws from
            // there, without the file's name.
            material.Set(value.Name, Color.Parse(value.Value.GetString()!));
            return;
        }
        // Anything but a list becomes an empty one, so true, null and objects end in the same
        // exception as lists of a wrong length. [0.5] fails too, while a bare 0.5 was taken above.
        float[] numbers = value.Value.ValueKind == JsonValueKind.Array ? [.. value.Value.EnumerateArray().Select(n => n.GetSingle())] : [];
        if (numbers.Length == 2) material.Set(value.Name, new System.Numerics.Vector2(numbers[0], numbers[1]));
        else if (numbers.Length == 3) material.Set(value.Name, new System.Numerics.Vector3(numbers[0], numbers[1], numbers[2]));
        else if (numbers.Length == 4) material.Set(value.Name, new System.Numerics.Vector4(numbers[0], numbers[1], numbers[2], numbers[3]));
        else throw new FormatException($"{file}: \"{value.Name}\" needs a number, a colour or 2 to 4 numbers.");
    }
}
