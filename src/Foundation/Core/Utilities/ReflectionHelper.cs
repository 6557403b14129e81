using System.Collections.Concurrent;
using System.Reflection;

namespace Foundation.Core;

/// <summary>Finds classes and their members by name. Only for names out of the game itself: one from outside could mean any class.</summary>
public static class ReflectionHelper
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    // Names without a class are remembered, too.
    private static readonly ConcurrentDictionary<string, Type?> Types = new();
    private static readonly ConcurrentDictionary<string, Type?> UnknownNamespaceTypes = new();

    /// <summary>Null when there is no such class.</summary>
    /// <param name="unknownNamespace">Look for the short name, should nothing have the full one.</param>
    public static Type? FindType(string typeName, bool unknownNamespace = false)
    {
        if (typeName.Length == 0) return null;
        return Types.GetOrAdd(typeName, FindByFullName) ?? (unknownNamespace ? UnknownNamespaceTypes.GetOrAdd(typeName, FindByShortName) : null);
    }

    /// <summary>The property's value, also of a private or static one; null when anything stands in the way.</summary>
    public static object? GetProperty(string className, string propertyName, object? target)
    {
        try
        {
            return FindType(className)?.GetProperty(propertyName, Any)?.GetValue(target);
        }
        catch (Exception e) when (e is TargetException or TargetInvocationException or AmbiguousMatchException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>The target's public method of that name with one argument.</summary>
    public static Func<T, TResult> GetCompiledMethod<T, TResult>(object target, string methodName)
    {
        ArgumentNullException.ThrowIfNull(target);
        ArgumentException.ThrowIfNullOrEmpty(methodName);
        var method = target.GetType().GetMethod(methodName, BindingFlags.Instance | BindingFlags.Public, [typeof(T)])
            ?? throw new MissingMethodException(target.GetType().FullName, methodName);
        return method.CreateDelegate<Func<T, TResult>>(target);
    }

    private static Type? FindByFullName(string name) =>
        Type.GetType(name) ?? AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetType(name)).FirstOrDefault(type => type is not null);

    private static Type? FindByShortName(string name) =>
        AppDomain.CurrentDomain.GetAssemblies().Select(assembly => Array.Find(TypesOf(assembly), type => type.Name == name)).LastOrDefault(type => type is not null);

    private static Type[] TypesOf(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException e)
        {
            return [.. e.Types.OfType<Type>()];
        }
    }
}
