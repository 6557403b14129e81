namespace Engine;

/// <summary>
/// Marks a field or property that content files set by its name and that copies of a template take over.
/// On a plain class: its public fields belong to the content, too, and every copy gets an object of its own.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class SerializedAttribute : Attribute;

/// <summary>The object must have a component of this type beside it; it is added when missing.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequiresAttribute(Type component) : Attribute
{
    public Type Component { get; } = component;
}

/// <summary>An object has one component of this type at most: whoever adds another gets the one that is there.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SingleAttribute : Attribute;
