/*
 * Collects what the debug panel can run, show and change. Register searches an object by
 * reflection for members marked with the two attributes and turns each into a DebugOption whose
 * delegates act on that object. The options are kept in Container under the object itself, which
 * is how Unregister finds them, and Options joins them into one list. AddAction adds a single
 * action without any attribute. A new game loop empties the container.
 */
using System.Reflection;
using Engine;

namespace Foundation.Core;

/// <summary>Makes a method without parameters an action of the debug panel.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DebuggableActionAttribute(string name = "", string category = "", int sortPriority = 0) : Attribute
{
    public string Name { get; } = name;
    public string Category { get; } = category;
    public int SortPriority { get; } = sortPriority;
}

/// <summary>Makes a property a value of the debug panel.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class DebuggablePropertyAttribute(string name = "", string category = "", int sortPriority = 0) : Attribute
{
    public string Name { get; } = name;
    public string Category { get; } = category;
    public int SortPriority { get; } = sortPriority;
}

/// <summary>One line of the debug panel: something to do, or a value to read and write.</summary>
public sealed record DebugOption(string Name, string Category, int SortPriority, Action? Run, Type? ValueType, Func<object?>? Get, Action<object?>? Set);

/// <summary>The options that objects offer to the debug panel.</summary>
public static class ZoDebugger
{
    /// <summary>
    /// DeclaredOnly, because Levels visits the base types one by one; without it an inherited
    /// member would be offered once for each level. Going level by level also finds private members
    /// of base classes.
    /// </summary>
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Compared exactly: a marked property of another type, such as double or an enum, is left out
    /// without a message.
    /// </summary>
    private static readonly Type[] ValueTypes = [typeof(bool), typeof(int), typeof(float), typeof(string)];
    /// <summary>
    /// Keeps the order of registration, and Options follows it; SortPriority is only carried along.
    /// The entries hold their objects strongly until they are removed.
    /// </summary>
    private static readonly OrderedDictionary<object, DebugOption[]> Container = [];

    /// <summary>Each run offers its own.</summary>
    static ZoDebugger() => GameLoop.Created += Container.Clear;

    public static IReadOnlyList<DebugOption> Options => [.. Container.Values.SelectMany(options => options)];

    /// <summary>
    /// A second registration of the same object changes nothing, since TryAdd keeps the first
    /// options.
    /// </summary>
    public static void Register(object debuggable) =>
        Container.TryAdd(debuggable, [.. GetDebuggableActions(debuggable), .. GetDebuggableProperties(debuggable)]);

    /// <summary>Whoever does not live as long as the run has to take his options back.</summary>
    public static void Unregister(object debuggable) => Container.Remove(debuggable);

    /// <summary>
    /// The delegate is its own key, so Unregister(run) takes the action back, and adding an equal
    /// delegate again replaces its option.
    /// </summary>
    public static void AddAction(string name, string category, int sortPriority, Action run) =>
        Container[run] = [new DebugOption(name, category, sortPriority, run, null, null, null)];

    /// <summary>
    /// DoNotWrapExceptions lets an exception of the method reach the caller of Run as itself, not
    /// inside a TargetInvocationException. The method is invoked without arguments, so one that has
    /// parameters is listed but throws when it is run.
    /// </summary>
    private static IEnumerable<DebugOption> GetDebuggableActions(object target) =>
        from level in Levels(target.GetType())
        from method in level.GetMethods(Declared)
        let mark = method.GetCustomAttribute<DebuggableActionAttribute>(false)
        where mark is not null
        let run = (Action)(() => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, null, null))
        select new DebugOption(NameOf(mark.Name, method), mark.Category, mark.SortPriority, run, null, null, null);

    /// <summary>
    /// Get and Set go to the property at each call, so the panel sees the present value and not the
    /// one at registration.
    /// </summary>
    private static IEnumerable<DebugOption> GetDebuggableProperties(object target) =>
        from level in Levels(target.GetType())
        from property in level.GetProperties(Declared)
        let mark = property.GetCustomAttribute<DebuggablePropertyAttribute>(false)
        where mark is not null && ValueTypes.Contains(property.PropertyType)
        select new DebugOption(
            NameOf(mark.Name, property), mark.Category, mark.SortPriority, null, property.PropertyType,
            () => property.GetValue(target), value => property.SetValue(target, value));

    private static string NameOf(string given, MemberInfo member) => given.Length == 0 ? member.Name : given;

    /// <summary>
    /// From the object's own type up to object, so the members of the most derived class come
    /// first.
    /// </summary>
    private static IEnumerable<Type> Levels(Type? type)
    {
        for (; type is not null; type = type.BaseType) yield return type;
    }
}
