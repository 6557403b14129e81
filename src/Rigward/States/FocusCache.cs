using Engine;

namespace Rigward;

/// <summary>Remembers what an id stood for, as long as it stays the same.</summary>
internal struct FocusCache
{
    private int lastInstanceID;
    private Transform? lastFocus;

    /// <summary>Null for 0, and for all that is no registered place.</summary>
    public Transform? Resolve(int id, PuppetLookup lookup)
    {
        if (id == 0) return null;
        if (id == lastInstanceID && lastFocus.Exists()) return lastFocus;
        lastFocus = lookup.TryGetTransform(id, out var focus) && focus.Exists() ? focus : null;
        lastInstanceID = lastFocus is null ? 0 : id;
        return lastFocus;
    }
}
