using System.Reflection;

namespace Engine;

/// <summary>The classes that content names: components, data assets and their records, by short name.</summary>
public static class ContentTypes
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, List<Type>> Known = [];
    private static readonly HashSet<Assembly> Searched = [];

    /// <summary>All that content may name, in the assemblies loaded so far.</summary>
    public static IEnumerable<Type> All
    {
        get
        {
            lock (Gate)
            {
                Search();
                return [.. Known.Values.SelectMany(types => types).OrderBy(type => type.Name, StringComparer.Ordinal)];
            }
        }
    }

    /// <summary>Looks up what content and containers set in each of them. It takes a while, and later somebody would wait for it.</summary>
    public static void LearnMembers()
    {
        foreach (var type in All)
        {
            SerializedMembers.Of(type);
            if (type.IsSubclassOf(typeof(Component))) Container.MemberInjection.Of(type);
        }
    }

    /// <summary>Throws when no class, or more than one, of that kind has the name.</summary>
    public static Type Find(string name, Type kind)
    {
        lock (Gate)
        {
            if (!Known.ContainsKey(name)) Search();
            var found = (Known.GetValueOrDefault(name) ?? []).Where(kind.IsAssignableFrom).ToArray();
            if (found.Length == 1) return found[0];
            if (found.Length > 1) throw new FormatException($"\"{name}\" is ambiguous: {string.Join(", ", found.Select(type => type.FullName))}.");
            var near = Spelling.Nearest(name, Known.Values.SelectMany(types => types).Where(kind.IsAssignableFrom).Select(type => type.Name));
            throw new FormatException($"there is no {kind.Name} called \"{name}\".{near}");
        }
    }

    private static void Search()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) Search(assembly);
    }

    private static void Search(Assembly assembly)
    {
        if (!Searched.Add(assembly) || assembly.IsDynamic || !UsesEngine(assembly)) return;
        // The program's own projects are loaded only when their code first runs, and content may come before that.
        foreach (var name in assembly.GetReferencedAssemblies())
            if (File.Exists(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll"))) Search(Assembly.Load(name));
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.IsGenericTypeDefinition || !IsContent(type)) continue;
            if (!Known.TryGetValue(type.Name, out var same)) Known[type.Name] = same = [];
            same.Add(type);
        }
    }

    private static bool UsesEngine(Assembly assembly)
    {
        var engine = typeof(ContentTypes).Assembly;
        return assembly == engine || assembly.GetReferencedAssemblies().Any(name => name.Name == engine.GetName().Name);
    }

    private static bool IsContent(Type type) =>
        type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(DataAsset)) || SerializedMembers.IsRecord(type);
}

internal static class Spelling
{
    /// <summary>" Did you mean …?", or nothing when no name comes near.</summary>
    public static string Nearest(string wrong, IEnumerable<string> names)
    {
        var nearest = names.Select(name => (Name: name, Distance: Distance(wrong.ToLowerInvariant(), name.ToLowerInvariant())))
            .OrderBy(pair => pair.Distance).FirstOrDefault();
        return nearest.Name is not null && nearest.Distance <= Math.Max(2, wrong.Length / 3) ? $" Did you mean \"{nearest.Name}\"?" : "";
    }

    private static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var corner = row[0]++;
            for (var k = 1; k <= b.Length; k++)
            {
                var changed = corner + (a[i - 1] == b[k - 1] ? 0 : 1);
                corner = row[k];
                row[k] = Math.Min(changed, Math.Min(row[k], row[k - 1]) + 1);
            }
        }
        return row[^1];
    }
}
