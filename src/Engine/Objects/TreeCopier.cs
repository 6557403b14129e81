/*
 * Duplicates a scene object tree in two passes joined by one map from originals to copies.
 * CopyObjects first builds the objects and components, then CopyMembers fills the components, with
 * CopyValue looking references up in the map. Each run needs a new copier: the map also remembers
 * records, which a second copy would share with the first.
 */
using System.Collections;

namespace Engine;

/// <summary>Makes an inert copy of a tree with its serialized members; references inside the tree point into the copy.</summary>
internal sealed class TreeCopier
{
    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);

    /// <summary>A plain object with the same content.</summary>
    public static T CopyRecord<T>(T record) where T : class => (T)new TreeCopier().CopyValue(record)!;

    public SceneObject Copy(SceneObject source)
    {
        var copy = CopyObjects(source);
        // Starts once the whole tree is mapped, so that a component may refer to one further down.
        // ToArray, because copying records adds to the map meanwhile.
        foreach (var (from, to) in copies.ToArray())
            if (from is Component) CopyMembers(from, to);
        return copy;
    }

    private SceneObject CopyObjects(SceneObject source)
    {
        var copy = new SceneObject(source.Name, active: source.ActiveSelf, inert: true) { Layer = source.Layer, Tag = source.Tag };
        copies[source] = copy;
        foreach (var component in source.Components)
        {
            if (component.IsDestroyed) continue;
            // A new object brings a plain Transform along; that one is filled.
            var twin = component.GetType() == typeof(Transform) ? copy.Transform : copy.AddComponent(component.GetType());
            twin.Enabled = component.Enabled;
            copies[component] = twin;
        }
        foreach (var child in source.Children)
            if (!child.IsDestroyed) CopyObjects(child).SetParentInert(copy);
        return copy;
    }

    private void CopyMembers(object from, object to)
    {
        foreach (var member in SerializedMembers.Of(from.GetType())) member.Set(to, CopyValue(member.Get(from)));
    }

    private object? CopyValue(object? value)
    {
        if (value is null or string) return value;
        // Must come before the EngineObject test: what lies in the tree is replaced by its copy,
        // what lies outside stays shared.
        if (copies.TryGetValue(value, out var copy)) return copy;
        var type = value.GetType();
        if (type.IsValueType || value is EngineObject) return value;
        if (SerializedMembers.IsRecord(type)) return CopyRecord(value, type);
        if (value is Array array)
        {
            var twin = Array.CreateInstance(type.GetElementType()!, array.Length);
            // An array [a, b, a] of records becomes [a2, b2, a2]: the map returns a2 the second
            // time.
            for (var i = 0; i < array.Length; i++) twin.SetValue(CopyValue(array.GetValue(i)), i);
            return twin;
        }
        if (value is IList list && type.IsGenericType)
        {
            var twin = (IList)Activator.CreateInstance(type)!;
            foreach (var item in list) twin.Add(CopyValue(item));
            return twin;
        }
        if (value is IDictionary map && type.IsGenericType)
        {
            var twin = (IDictionary)Activator.CreateInstance(type)!;
            // Keys are taken over as they are; only values are copied.
            foreach (DictionaryEntry entry in map) twin[entry.Key] = CopyValue(entry.Value);
            return twin;
        }
        return value;
    }

    private object CopyRecord(object record, Type type)
    {
        var copy = Activator.CreateInstance(type)!;
        // Entered before its members are copied, so that a record leading back to itself finds its
        // copy instead of recursing forever.
        copies[record] = copy;
        (record as ISerializationHooks)?.OnBeforeSerialize();
        CopyMembers(record, copy);
        (copy as ISerializationHooks)?.OnAfterDeserialize();
        return copy;
    }
}
