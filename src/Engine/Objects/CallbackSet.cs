/*
 * Finds by reflection which loop callbacks a component type overrides and which attributes it
 * carries, and keeps the answer per type for later lookups. SceneObject.AddComponent asks it for
 * Required and Single before it creates an instance.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Which callbacks a component type overrides, so that the loop calls only those.</summary>
internal sealed class CallbackSet
{
    private static readonly ConcurrentDictionary<Type, CallbackSet> Known = new();

    public bool Started { get; private init; }
    public bool Frame { get; private init; }
    public bool FixedStep { get; private init; }
    public bool LateFrame { get; private init; }
    public Type[] Required { get; private init; } = [];
    public bool Single { get; private init; }

    public static CallbackSet Of(Type type) => Known.GetOrAdd(type, static t => new CallbackSet
    {
        Started = Overrides(t, nameof(Component.OnStarted)),
        Frame = Overrides(t, nameof(Component.OnFrame)),
        FixedStep = Overrides(t, nameof(Component.OnFixedStep)),
        LateFrame = Overrides(t, nameof(Component.OnLateFrame)),
        Required = [.. t.GetCustomAttributes<RequiresAttribute>(true).Select(r => r.Component)],
        Single = t.IsDefined(typeof(SingleAttribute), true),
    });

    private static bool Overrides(Type type, string name)
    {
        var method = type.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes);
        // GetMethod finds the most derived version, so an inherited override counts too: if B
        // overrides OnFrame and C merely derives from B, DeclaringType is B for C, and Frame is
        // true.
        return method is not null && method.DeclaringType != typeof(Component);
    }
}
