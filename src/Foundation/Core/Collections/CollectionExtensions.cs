/*
 * Spares callers a separate null test before they ask whether a collection is empty.
 */
using System.Collections;

namespace Foundation.Core;

public static class CollectionExtensions
{
    public static bool IsNullOrEmpty(this ICollection? collection) => collection is null or { Count: 0 };
}
