using System.Text;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// GLSL 330 text that materials run. One text may hold several passes: it asks "#if PASS == 1". "#version" is put in front when it is missing.
/// </summary>
public sealed class Shader(string name, string? vertex, string fragment, params IReadOnlyList<string> defines) : IDisposable
{
    private readonly List<ShaderProgram?> passes = [];
    private int session;

    public string Name { get; } = name;

    /// <summary>Null when it does not compile; that is logged once.</summary>
    internal ShaderProgram? Pass(int pass)
    {
        if (session != Gpu.Session) passes.Clear();
        session = Gpu.Session;
        while (passes.Count <= pass) passes.Add(null);
        var program = passes[pass] ??= ShaderProgram.Compile($"{Name}, pass {pass}", WithHead(vertex ?? BuiltInShaders.MeshVertex, pass), WithHead(fragment, pass));
        return program.Id != 0 ? program : null;
    }

    public void Dispose()
    {
        foreach (var pass in passes) pass?.Dispose();
        passes.Clear();
    }

    private string WithHead(string text, int pass)
    {
        var head = new StringBuilder("#version 330\n").Append("#define PASS ").Append(pass).Append('\n');
        foreach (var define in defines) head.Append("#define ").Append(define).Append('\n');
        return head.Append(text.Replace("#version 330", "")).ToString();
    }
}

internal sealed class ShaderProgram : IDisposable
{
    private const int Unknown = -2;
    private int[] locations = [];

    private ShaderProgram(uint id) => Id = id;

    /// <summary>0 for a program that did not compile.</summary>
    public uint Id { get; }

    public static unsafe ShaderProgram Compile(string name, string vertex, string fragment)
    {
        var (vertexText, fragmentText) = (Marshal.StringToCoTaskMemUTF8(vertex), Marshal.StringToCoTaskMemUTF8(fragment));
        var id = Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
        Marshal.FreeCoTaskMem(vertexText);
        Marshal.FreeCoTaskMem(fragmentText);
        // The library answers with its own plain program when a text does not compile, after printing why.
        if (id != 0 && id != Rlgl.GetShaderIdDefault()) return new ShaderProgram(id);
        Log.Error($"Shader {name} does not compile; the graphics library's lines above say why.");
        return new ShaderProgram(0);
    }

    /// <summary>-1 when the program has no such property.</summary>
    public unsafe int Location(int property)
    {
        if (property >= locations.Length)
        {
            var former = locations.Length;
            Array.Resize(ref locations, property + 16);
            locations.AsSpan(former).Fill(Unknown);
        }
        if (locations[property] == Unknown)
        {
            var name = Marshal.StringToCoTaskMemUTF8(ShaderProperty.Name(property));
            locations[property] = Rlgl.GetLocationUniform(Id, (sbyte*)name);
            Marshal.FreeCoTaskMem(name);
        }
        return locations[property];
    }

    public void Dispose()
    {
        if (Id != 0 && Gpu.IsReady) Rlgl.UnloadShaderProgram(Id);
    }
}

/// <summary>Numbers for the names of shader properties: look them up once and keep them.</summary>
public static class ShaderProperty
{
    private static readonly List<string> Names = [];
    private static readonly Dictionary<string, int> Ids = [];

    public static int Id(string name)
    {
        lock (Names)
        {
            if (Ids.TryGetValue(name, out var id)) return id;
            Names.Add(name);
            return Ids[name] = Names.Count - 1;
        }
    }

    internal static string Name(int id)
    {
        lock (Names) return Names[id];
    }
}
