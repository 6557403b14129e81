/*
 * Keeps a static registry, one per tag type, from a tag's hash code to the components carrying it.
 * Components enter it in OnCreated, leave in OnDestroyed, and move when Tag is set; FindAll reads
 * it. A subclass that overrides either hook must call the base, or the registry goes out of step.
 */
using Engine;

namespace Foundation.Core;

/// <summary>Lets automated testers find objects by a tag, wherever these stand and whatever they are called.</summary>
public abstract class BaseTagComponent<TTag> : Component where TTag : class
{
    // By the tag's hash code, in the order in which they came.
    private static readonly Dictionary<int, List<BaseTagComponent<TTag>>> ExistingObjects = [];

    [Serialized] private TTag? automationTag;
    /// <summary>
    /// Remembered from registration, so that removal finds the right list even if the tag's hash
    /// code has changed since.
    /// </summary>
    private int automationTagHashCode;

    public TTag? Tag
    {
        get => automationTag;
        set
        {
            // Must precede the assignment: with null already assigned, removal would return early
            // and leave the old entry behind.
            UnregisterTag();
            automationTag = value;
            RegisterTag();
        }
    }

    public static BaseTagComponent<TTag>[] FindAll(TTag tag)
    {
        if (!ExistingObjects.TryGetValue(tag.GetHashCode(), out var found)) return [];
        RemoveNullInstances(found);
        // A copy, so callers can destroy or retag what they find while looping over it.
        return [.. found];
    }

    public static int Count(TTag tag) => FindAll(tag).Length;

    protected override void OnCreated() => RegisterTag();

    protected override void OnDestroyed() => UnregisterTag();

    private static void RemoveNullInstances(List<BaseTagComponent<TTag>> components) => components.RemoveAll(component => !component.Exists());

    private void RegisterTag()
    {
        if (automationTag is null) return;
        automationTagHashCode = automationTag.GetHashCode();
        if (!ExistingObjects.TryGetValue(automationTagHashCode, out var components)) ExistingObjects[automationTagHashCode] = components = [];
        components.Add(this);
    }

    private void UnregisterTag()
    {
        if (automationTag is null || !ExistingObjects.TryGetValue(automationTagHashCode, out var components)) return;
        components.Remove(this);
        if (components.Count == 0) ExistingObjects.Remove(automationTagHashCode);
    }
}
