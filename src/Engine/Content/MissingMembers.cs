/*
 * Walks the components of an object and all below it, inactive ones too, and yields a message for
 * each serialized member that is null against its declaration. Records inside members are searched
 * the same way, and the work happens only as the caller enumerates.
 */
using System.Collections;

namespace Engine;

/// <summary>Finds what content has forgotten: members that allow no null and have nothing.</summary>
internal static class MissingMembers
{
    public static IEnumerable<string> In(SceneObject root) =>
        root.GetComponentsInChildren<Component>(includeInactive: true).SelectMany(component => In(component, $"{component.GetType().Name} on \"{component.Owner.Path}\""));

    /// <param name="name">What messages call the owner.</param>
    public static IEnumerable<string> In(object owner, string name)
    {
        foreach (var member in SerializedMembers.Of(owner.GetType()))
        {
            var value = member.Get(owner);
            if (value is null && !member.AllowsNull) yield return $"{name} needs its \"{member.Name}\".";
            foreach (var record in RecordsIn(value))
                foreach (var missing in In(record, $"{name}, {member.Name},")) yield return missing;
        }
    }

    /// <summary>
    /// The order of cases matters: a string would otherwise be taken for a list of characters, and
    /// a map for a list of its entries.
    /// </summary>
    private static IEnumerable<object> RecordsIn(object? value) => value switch
    {
        null or string => [],
        IDictionary map => map.Values.Cast<object?>().SelectMany(RecordsIn),
        IEnumerable list => list.Cast<object?>().SelectMany(RecordsIn),
        _ => SerializedMembers.IsRecord(value.GetType()) ? [value] : [],
    };
}
