using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Lets timelines and the events of animations call this operation. It takes nothing, or one yes or no.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SignalAttribute : Attribute
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<(Type Component, string Name, bool HasValue), MethodInfo?> Known = new();

    internal static void Send(SceneObject thing, string name, bool? value)
    {
        if (!TrySend(thing, name, value)) Log.Error($"\"{thing.Name}\" has no operation \"{name}\"{(value is null ? "" : " with a value")} that signals may call.");
    }

    /// <summary>Calls the operation of the first component that has it; false when none has. What fails there stops nothing here.</summary>
    internal static bool TrySend(SceneObject thing, string name, bool? value = null)
    {
        var components = thing.ComponentList;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component.IsDestroyed || Known.GetOrAdd((component.GetType(), name, value is not null), Find) is not { } method) continue;
            try
            {
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, value is null ? [] : [value], null);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"signal \"{name}\" to {thing.Name}");
            }
            return true;
        }
        return false;
    }

    private static MethodInfo? Find((Type Component, string Name, bool HasValue) key) =>
        key.Component.GetMethod(key.Name, Any, key.HasValue ? [typeof(bool)] : []) is { } method && method.IsDefined(typeof(SignalAttribute)) ? method : null;
}
