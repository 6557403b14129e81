/*
 * Models the contents that the service assigns to a player and builds them from parsed JSON.
 * ServerContentFactory reads the "type" member and returns a content, or logs the reason and
 * returns null. A content is then changed in place through OverrideContent or Deactivate, and
 * Dispatch publishes the object itself under its Type, so listeners must look at Active before
 * they read the value. ToDictionary writes the form that the factory can read again.
 */
using System.Diagnostics.CodeAnalysis;
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>Something that the analytics service asks the game to hold for a player.</summary>
public abstract class ServerContent
{
    private object? content;

    public bool Active { get; protected set; } = true;

    /// <summary>Its kind, and the name of the event under which the game hears of it.</summary>
    public abstract string Type { get; }

    public virtual object? Content
    {
        get
        {
            // A deactivated content reads as null and logs an error, whatever is stored in the
            // field.
            if (Active) return content;
            Oberran.Instance.Logger.Error($"Server content {Type} is deactivated");
            return null;
        }
        protected set => content = value;
    }

    public virtual void OverrideContent(object? content)
    {
        // Null deactivates, and any other value makes a deactivated content active again. The
        // persistence relies on this to revive what it has just cleared.
        Active = content is not null;
        Content = content;
    }

    public void Deactivate()
    {
        Active = false;
        SetDefaultContent();
    }

    public abstract bool IsSameContent(ServerContent serverContent);

    public abstract IReadOnlyDictionary<string, object?> ToDictionary();

    /// <summary>
    /// The publishing is handed to the engine's thread, and listeners get this live object, not a
    /// snapshot of its value.
    /// </summary>
    public virtual void Dispatch() => EngineThreadDispatcher.Invoke(() =>
    {
        EventDispatcher.GlobalInstance.Publish(Type, this);
        Oberran.Instance.Logger.Info($"Sent Oberran server content update of type {Type}");
    }, true);

    protected virtual void SetDefaultContent() => Content = null;
}

/// <summary>A named text about the player.</summary>
public sealed class UserProperty : ServerContent
{
    public UserProperty(string name, string value)
    {
        Name = name;
        Content = value;
    }

    public string Name { get; }

    public string? Value => Content as string;

    public override string Type => "user_property";

    public override object? Content
    {
        get => base.Content;
        protected set
        {
            if (value is null or string) base.Content = value;
            else Oberran.Instance.Logger.Error($"Incompatible UserProperty's content type: {value}");
        }
    }

    /// <summary>
    /// The value plays no part: "level" = "5" and "level" = "6" are the same content, so the newer
    /// one replaces the older instead of standing beside it.
    /// </summary>
    public override bool IsSameContent(ServerContent serverContent) => serverContent is UserProperty other && other.Name == Name;

    public override IReadOnlyDictionary<string, object?> ToDictionary() =>
        new OrderedDictionary<string, object?> { ["type"] = Type, ["name"] = Name, ["value"] = Value };
}

public static class ServerContentFactory
{
    public static ServerContent? FromDictionary(IReadOnlyDictionary<string, object?> dictionary, OberranLogger logger)
    {
        // Gives null both for a missing member and for one that is no text, so the cases below
        // treat a "value" of 5 like an absent one. An empty text still counts as present.
        string? Text(string key) => ValueFromDictionary(dictionary, key, out string? text) ? text : null;

        switch (Text("type"))
        {
            case null:
                logger.Error("type field missing on Oberran server content: " + Rules.Json.Serialize(dictionary));
                return null;
            // The guarded case must stand before the bare one of the same type, which catches what
            // lacks a name or a value.
            case "user_property" when Text("name") is { } name && Text("value") is { } value:
                return new UserProperty(name, value);
            case "user_property":
                logger.Error("Invalid user property content: " + Rules.Json.Serialize(dictionary));
                return null;
            // An older form of the same thing.
            case "cms" when Text("model") is { } model && Text("segment") is { } segment:
                // For example, model "shop" with segment "b" becomes the user property "shop" =
                // "b", and ToDictionary later writes it as a user_property.
                return new UserProperty(model, segment);
            case "cms":
                logger.Warning("Failed to convert legacy CMS to user_property due to Invalid CMS content: " + Rules.Json.Serialize(dictionary));
                return null;
            case var type:
                logger.Warning($"Unknown Oberran server content type: {type}");
                return null;
        }
    }

    /// <summary>False when there is no such member, or one of another type.</summary>
    public static bool ValueFromDictionary<T>(IReadOnlyDictionary<string, object?> dictionary, string key, [MaybeNullWhen(false)] out T value)
    {
        if (dictionary.GetValueOrDefault(key) is T member)
        {
            value = member;
            return true;
        }
        value = default;
        return false;
    }
}
