namespace Foundation.Economy;

/// <summary>Entities are equal when name and class are: two made from one row at different times address the same slot.</summary>
public abstract class ConfigurationBaseEntity : IBaseEntity
{
    public abstract string Name { get; }

    public bool Equals(IBaseEntity? other) =>
        other is not null && other.GetType() == GetType() && string.Equals(other.Name, Name, StringComparison.Ordinal);

    public override bool Equals(object? obj) => Equals(obj as IBaseEntity);

    public override int GetHashCode() => Name.GetHashCode(StringComparison.Ordinal);

    public override string ToString() => Name;

    public static bool operator ==(ConfigurationBaseEntity? a, ConfigurationBaseEntity? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(ConfigurationBaseEntity? a, ConfigurationBaseEntity? b) => !(a == b);
}
