/*
 * Searches the object graph breadth-first from the static fields of the program's loaded
 * assemblies and reports each destroyed EngineObject that it meets. Add notes for every new object
 * who held it and under which name, and queues it; WayTo follows these notes back to the static
 * field. As the queue keeps its order, the reported way is one of the shortest.
 */
using System.Reflection;
using Engine;

namespace Shared;

/// <summary>Searches the memory for destroyed objects that something still holds: they stay there, with all that they know.</summary>
public static class Leftovers
{
    /// <summary>
    /// GetFields on a derived type leaves out the private fields of its bases. The callers
    /// therefore climb the bases themselves, and DeclaredOnly keeps inherited fields from coming
    /// twice.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>With the ways to them, each from a static field on.</summary>
    public static Dictionary<EngineObject, string> Find()
    {
        var ways = new Dictionary<EngineObject, string>();
        // Compared by reference, so equal but separate objects are both searched.
        var known = new Dictionary<object, (object? From, string By)>(ReferenceEqualityComparer.Instance);
        var waiting = new Queue<object>();
        foreach (var type in AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(assembly => assembly.GetTypes())) AddStatics(type);
        while (waiting.TryDequeue(out var holder))
        {
            // What a destroyed object knows goes with it.
            if (holder is EngineObject { IsDestroyed: true } leftover) ways.Add(leftover, WayTo(holder));
            else if (holder is Array array) AddItems(array);
            else foreach (var field in FieldsOf(holder.GetType())) Add(field.GetValue(holder), holder, field.Name);
        }
        return ways;

        void Add(object? value, object? from, string by)
        {
            // TryAdd must come last: it marks the value as seen, and its failure for a known one
            // is what ends cycles.
            if (value is null or string or MemberInfo or Assembly or Module or Pointer or Thread || value.GetType().IsPrimitive || !known.TryAdd(value, (from, by))) return;
            waiting.Enqueue(value);
        }

        void AddItems(Array array)
        {
            // Items of a byte array, say, would each be boxed only for Add to refuse them.
            if (array.GetType().GetElementType() is { IsPrimitive: true } or { IsPointer: true }) return;
            foreach (var item in array) Add(item, array, "[]");
        }

        void AddStatics(Type type)
        {
            // The bases, too: one of them may be a closed form of a generic class, which has fields of its own.
            for (var each = type; each is not null && IsOurs(each.Assembly); each = each.BaseType)
            {
                // An open generic type has no field values to read. Of B<T> and A : B<A>, only
                // B<A> is searched, as the base of A.
                if (each.ContainsGenericParameters) continue;
                foreach (var field in each.GetFields(Own | BindingFlags.Static))
                    if (!field.IsLiteral && !field.FieldType.IsPointer && !field.FieldType.IsByRefLike) Add(field.GetValue(null), null, $"{each.Name}.{field.Name}");
            }
        }

        string WayTo(object thing)
        {
            // A list in a static field gives, for example: Registry.items (List`1)._items
            // (Door[]).[] (Door "Gate").
            var (from, by) = known[thing];
            return (from is null ? by : $"{WayTo(from)}.{by}") + $" ({(thing is EngineObject named ? $"{thing.GetType().Name} \"{named.Name}\"" : thing.GetType().Name)})";
        }
    }

    private static readonly Dictionary<Type, FieldInfo[]> Fields = [];

    /// <summary>
    /// Leaves out fields whose declared type can't lead to an object. Fields of type object stay,
    /// and Add judges their values.
    /// </summary>
    private static FieldInfo[] FieldsOf(Type type)
    {
        if (Fields.TryGetValue(type, out var known)) return known;
        var fields = new List<FieldInfo>();
        for (var each = type; each is not null; each = each.BaseType)
            fields.AddRange(each.GetFields(Own | BindingFlags.Instance).Where(field => !field.FieldType.IsPointer && !field.FieldType.IsPrimitive && !field.FieldType.IsEnum && !field.FieldType.IsByRefLike && field.FieldType != typeof(string)));
        return Fields[type] = [.. fields];
    }

    /// <summary>
    /// Limits only where the search starts; objects of other assemblies, such as collections, are
    /// followed once reached.
    /// </summary>
    private static bool IsOurs(Assembly assembly) => assembly.GetName().Name is "Engine" or "Foundation" or "Rigward" or "Game" or "tenplusone";
}
