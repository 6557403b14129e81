/*
 * Reads two parallel lists for one player when it is made, and answers from them.
 */
using Foundation.Core;

namespace Game.Packs;

/// <summary>Which slots a player has looked at.</summary>
public sealed class GachaPersistence(string userId)
{
    private readonly List<uint> hasSeenSlotKeys = Read<uint>("hasSeenSlotKeys", userId);
    private readonly List<bool> hasSeenSlotValues = Read<bool>("hasSeenSlotValues", userId);

    /// <summary>
    /// If slot 3 stands second among the keys, the second value counts. An unlisted slot or a
    /// missing value gives false.
    /// </summary>
    public bool HasSeenSlot(uint slotIndex) => hasSeenSlotKeys.IndexOf(slotIndex) is >= 0 and var place && place < hasSeenSlotValues.Count && hasSeenSlotValues[place];

    private static List<T> Read<T>(string key, string userId) => PersistenceService.Get<List<T>?>(key, scope: PersistenceScope.User, userId: userId) ?? [];
}
