/*
 * Finds a method by name on each component of an object and invokes it with at most one argument.
 * Find's result is kept per type and name, and so is a null, which spares later sends the search.
 * A failing receiver is logged and the next one still gets the message.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Calls methods by name: animation events and other content name what they want done.</summary>
internal static class Messages
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<(Type, string), MethodInfo?> Known = new();

    public static void Send(SceneObject target, string name, object? argument)
    {
        // The copy lets a receiver add or remove components; IsDestroyed is tested at each turn,
        // since an earlier receiver may have destroyed a later one.
        foreach (var component in target.Components.ToArray())
        {
            if (component.IsDestroyed || Known.GetOrAdd((component.GetType(), name), Find) is not { } method) continue;
            try
            {
                method.Invoke(component, method.GetParameters().Length == 0 ? [] : [argument]);
            }
            catch (TargetInvocationException e)
            {
                Log.Exception(e.InnerException ?? e, $"{component.GetType().Name}.{name} on \"{target.Path}\"");
            }
            catch (ArgumentException e)
            {
                Log.Error($"{component.GetType().Name}.{name} on \"{target.Path}\" cannot take {argument ?? "nothing"}: {e.Message}");
            }
        }
    }

    private static MethodInfo? Find((Type Type, string Name) key)
    {
        for (var type = key.Type; type is not null && type != typeof(Component); type = type.BaseType)
        {
            // The most derived class with a match wins; within it, a one-argument overload goes
            // before a parameterless one.
            var method = type.GetMethods(Members | BindingFlags.DeclaredOnly)
                .Where(m => m.Name == key.Name && m.GetParameters().Length <= 1).MaxBy(m => m.GetParameters().Length);
            if (method is not null) return method;
        }
        return null;
    }
}
