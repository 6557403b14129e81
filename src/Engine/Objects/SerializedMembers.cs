/*
 * Finds by reflection which fields and properties of a type count as content, and reads and writes
 * them on a given object. SerializedMembers.Of builds the list for a type on first demand and
 * keeps it. An entry wraps one field or property behind the same Get and Set, so that TreeCopier
 * can carry values across without knowing which it is.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The members of a type that content files set: base class first, in declared order.</summary>
public sealed class SerializedMember(MemberInfo member)
{
    public string Name => member.Name;

    public Type Type => member is FieldInfo f ? f.FieldType : ((PropertyInfo)member).PropertyType;

    /// <summary>As the code declares it: "Button?" may stay empty, "Button" must be given.</summary>
    public bool AllowsNull => Type.IsValueType || Nullability.WriteState != NullabilityState.NotNull;

    /// <summary>
    /// Code without nullable annotations yields Unknown, which AllowsNull lets pass; only NotNull
    /// demands a value.
    /// </summary>
    private NullabilityInfo Nullability => member is FieldInfo f ? new NullabilityInfoContext().Create(f) : new NullabilityInfoContext().Create((PropertyInfo)member);

    public object? Get(object owner) => member is FieldInfo f ? f.GetValue(owner) : ((PropertyInfo)member).GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (member is FieldInfo f) f.SetValue(owner, value);
        else ((PropertyInfo)member).SetValue(owner, value);
    }
}

public static class SerializedMembers
{
    /// <summary>
    /// DeclaredOnly, since Find takes inherited members from the parent's list; otherwise they
    /// could come twice.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, SerializedMember[]> Known = new();

    public static IReadOnlyList<SerializedMember> Of(Type type) => Known.GetOrAdd(type, static t => [.. Find(t)]);

    /// <summary>A plain class whose content is written inside its owner's.</summary>
    public static bool IsRecord(Type type) => type.IsClass && type.GetCustomAttribute<SerializedAttribute>() is not null;

    private static IEnumerable<SerializedMember> Find(Type type)
    {
        if (type.BaseType is { } parent && parent != typeof(object))
            foreach (var member in Of(parent)) yield return member;

        // The mark is inherited: a class derived from a record is a record too, and its public
        // fields count.
        var record = IsRecord(type);
        foreach (var member in type.GetMembers(Own))
        {
            var marked = member.GetCustomAttribute<SerializedAttribute>() is not null;
            if (member is FieldInfo field && (marked || (record && field.IsPublic))) yield return new SerializedMember(field);
            // A private setter is enough.
            if (member is PropertyInfo { CanWrite: true } property && marked) yield return new SerializedMember(property);
        }
    }
}
