using Engine;

namespace Foundation.Core;

/// <summary>A type that content names by its assembly-qualified name. Two are equal when they mean the same type.</summary>
[Serialized]
public sealed class SerializableType : ISerializationHooks, IEquatable<SerializableType>
{
    public string? dataStr;

    /// <summary>Null when there is no type of that name.</summary>
    public Type? Type { get; set; }

    public void OnBeforeSerialize() => dataStr = Type?.AssemblyQualifiedName;

    public void OnAfterDeserialize() => Type = dataStr is null ? null : Type.GetType(dataStr);

    public bool Equals(SerializableType? other) => other is not null && Type == other.Type;

    public override bool Equals(object? other) => Equals(other as SerializableType);

    public override int GetHashCode() => Type?.GetHashCode() ?? 0;
}
