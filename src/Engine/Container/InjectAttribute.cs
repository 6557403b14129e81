namespace Engine.Container;

/// <summary>The container fills this member.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectAttribute : Attribute;

/// <summary>The container fills this member when the service exists, and leaves it alone otherwise.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectOptionalAttribute : Attribute;
