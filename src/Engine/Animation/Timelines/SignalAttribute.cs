using System.Reflection;

namespace Engine;

/// <summary>Lets timelines call this operation. It takes nothing, or one yes or no.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SignalAttribute : Attribute
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Calls the operation of the first component that has it. What fails there stops nothing here.</summary>
    internal static void Send(SceneObject thing, string name, bool? value)
    {
        try
        {
            object[] values = value is { } given ? [given] : [];
            foreach (var component in thing.Components)
            {
                if (component.IsDestroyed || component.GetType().GetMethod(name, Any, [.. values.Select(each => each.GetType())]) is not { } method) continue;
                if (!method.IsDefined(typeof(SignalAttribute))) continue;
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, values, null);
                return;
            }
            Log.Error($"\"{thing.Name}\" has no operation \"{name}\"{(value is null ? "" : " with a value")} that signals may call.");
        }
        catch (Exception e)
        {
            Log.Exception(e, $"signal \"{name}\" to {thing.Name}");
        }
    }
}
