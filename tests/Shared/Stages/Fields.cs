using Engine;

namespace Shared;

public static class Fields
{
    /// <summary>Sets a serialized field by its name, as a content file does.</summary>
    public static T With<T>(this T component, string name, object? value) where T : class
    {
        SerializedMembers.Of(component.GetType()).Single(member => member.Name == name).Set(component, value);
        return component;
    }
}
