/*
 * Packs a transaction's name, context and placement into marked JSON text, and unpacks such text
 * again. Read chooses the form by the marker at the start: named fields for the current form, a
 * list read by position for the old one. Text with neither marker is taken whole as the
 * transaction id.
 */
namespace Foundation.Economy;

/// <summary>The text that goes with a purchase to the store and comes back with it: which transaction it pays, and for what.</summary>
public static class PurchasePayload
{
    /// <summary>
    /// Neither marker is the start of the other, so the order of the checks in Read does not
    /// matter. Changing one would make payloads already written with it read as bare ids.
    /// </summary>
    private const string UserDataVersion = "V1", UserDataMagic = "||*M*A*G*I*C*||", OldUserDataMagic = "||M*A*G*I*C||", NullString = @"\*N*U*L*L*//";

    public static string Write(ITransaction transaction, AssociatedData? associatedData) => UserDataMagic + Rules.Json.Serialize(new OrderedDictionary<string, object?>
    {
        ["version"] = UserDataVersion,
        ["transactionId"] = transaction.Name,
        ["context"] = associatedData?.Context ?? NullString,
        ["placement"] = associatedData?.Placement ?? NullString,
    });

    /// <summary>Reads the forms of earlier versions, too: the store may deliver what they sold.</summary>
    public static (string? TransactionId, AssociatedData? AssociatedData) Read(string? payload)
    {
        if (payload is null) return default;
        if (payload.StartsWith(UserDataMagic, StringComparison.Ordinal))
        {
            var current = Rules.Json.Deserialize(payload[UserDataMagic.Length..]) as Dictionary<string, object?> ?? [];
            return (current.GetValueOrDefault("transactionId") as string, Associate(current.GetValueOrDefault("context"), current.GetValueOrDefault("placement")));
        }
        // For example, "pack_1" gives the id "pack_1" and no associated data.
        if (!payload.StartsWith(OldUserDataMagic, StringComparison.Ordinal)) return (payload, null);
        // Index 1 holds the id and index 2 the context; a shorter list gives null for what is
        // missing.
        var elements = (Rules.Json.Deserialize(payload[OldUserDataMagic.Length..]) as Dictionary<string, object?>)?.GetValueOrDefault("elements") as List<object?> ?? [];
        return (elements.ElementAtOrDefault(1) as string, Associate(elements.ElementAtOrDefault(2), null));
    }

    private static AssociatedData? Associate(object? context, object? placement)
    {
        var (known, place) = (Known(context), Known(placement));
        // One known part is enough for a record; the other stays null.
        return known is null && place is null ? null : new AssociatedData(known, place);
    }

    private static string? Known(object? text) => text is string known && known != NullString ? known : null;
}
