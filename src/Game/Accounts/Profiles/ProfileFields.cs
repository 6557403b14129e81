/*
 * Gives each profile value a type of its own that fixes its namespace, key and value type. Writing
 * Value stores it and then calls OnFieldUpdated.
 */
namespace Game.Accounts;

/// <summary>A value of a profile, bound to one namespace and key of the server's key-values.</summary>
public interface IProfileField
{
    string Key { get; }
    string Namespace { get; }
}

public abstract class ProfileField<T> : IProfileField
{
    /// <summary>
    /// Until the first write this is the type's default: null for text, 0 for numbers.
    /// </summary>
    private T? internalValue;

    /// <summary>Every write notifies, also one of the same value.</summary>
    public T? Value
    {
        get => internalValue;
        set
        {
            // Stored before the notification, so a handler that reads Value sees the new one.
            internalValue = value;
            OnFieldUpdated?.Invoke(value);
        }
    }

    /// <summary>
    /// A plain delegate and not an event: += adds a handler, while = replaces those already there.
    /// </summary>
    public Action<T?>? OnFieldUpdated;

    public abstract string Key { get; }
    public abstract string Namespace { get; }
}

/// <summary>
/// Namespace and key together address the stored value, so changing either string points the field
/// at another entry.
/// </summary>
public sealed class DisplayNameField : ProfileField<string> { public override string Key => "displayName"; public override string Namespace => "settings"; }
public sealed class ProfilePictureField : ProfileField<string> { public override string Key => "profilePicture"; public override string Namespace => "settings"; }
public sealed class FTUEField : ProfileField<string> { public override string Key => "ftue"; public override string Namespace => "settings"; }
public sealed class CountryCodeField : ProfileField<string> { public override string Key => "country"; public override string Namespace => "geo_location"; }
public sealed class LevelField : ProfileField<ulong> { public override string Key => "level"; public override string Namespace => "progression"; }
public sealed class XpField : ProfileField<ulong> { public override string Key => "xp"; public override string Namespace => "progression"; }
public sealed class TrophyPointField : ProfileField<ulong> { public override string Key => "trophyPoint"; public override string Namespace => "progression"; }
/// <summary>
/// Shares the key "level" with LevelField; only the namespace, progression_delta instead of
/// progression, keeps them apart. The same holds for "xp" below.
/// </summary>
public sealed class DeltaLevelField : ProfileField<ulong> { public override string Key => "level"; public override string Namespace => "progression_delta"; }
public sealed class DeltaXpField : ProfileField<ulong> { public override string Key => "xp"; public override string Namespace => "progression_delta"; }
