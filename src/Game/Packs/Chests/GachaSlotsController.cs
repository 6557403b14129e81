/*
 * Keeps one GachaSlotInfo for each slot, and changes it as the service reports. The public setters
 * go through Set, which ends a running countdown before it writes the new state; SetSlotUnlocking
 * then starts another. When a countdown ends, the slot is opened here without waiting for the
 * service, and the owner's callback is told.
 */
using Engine;
using Foundation.Net;
using VyGacha.Proto;

namespace Game.Packs;

/// <summary>The slots of the current list, numbered from 1, and the countdowns of those that unlock.</summary>
public sealed class GachaSlotsController
{
    private readonly Dictionary<uint, GachaSlotInfo> gachaSlots = [];
    private readonly GachaPersistence? gachaPersistence;
    private readonly ServerTimestampConverter serverTimestampConverter;
    private readonly SlotTimerScheduler slotTimerScheduler;

    public GachaSlotsController(int slotCount, GachaPersistence? gachaPersistence, ServerTimestampConverter serverTimestampConverter, Action<uint> onSlotTimerExpired)
    {
        (this.gachaPersistence, this.serverTimestampConverter) = (gachaPersistence, serverTimestampConverter);
        // With a slotCount of 3 the keys are 1, 2 and 3; Set refuses 0 and 4.
        for (var index = 1u; index <= slotCount; index++) gachaSlots[index] = new GachaSlotInfo(serverTimestampConverter);
        slotTimerScheduler = new SlotTimerScheduler(index =>
        {
            // Before the callback, so that whoever it tells already finds the slot open.
            SetSlotUnlocked(index);
            onSlotTimerExpired(index);
        });
    }

    /// <summary>Null when the list has no such slot.</summary>
    public GachaSlotInfo? GetGachaSlotInfo(uint slotIndex) => gachaSlots.GetValueOrDefault(slotIndex);

    public void SetSlotFree(uint slotIndex) => Set(slotIndex, GachaSlotState.Free, "", 0, hasBeenSeen: true);

    /// <summary>
    /// TimeToUnlock is a duration here, not a moment, so it is not converted. Only for a locked
    /// slot does the stored record decide whether it has been seen.
    /// </summary>
    public void SetSlotLocked(uint slotIndex, slot_state.Types.locked_state state) =>
        Set(slotIndex, GachaSlotState.Locked, state.ChestId, state.TimeToUnlock, gachaPersistence?.HasSeenSlot(slotIndex) == true);

    public void SetSlotUnlocking(uint slotIndex, slot_state.Types.unlocking_state state)
    {
        // The server's time is converted first, because the time left is reckoned by the local
        // clock. An unknown slot gives null and starts no countdown.
        if (Set(slotIndex, GachaSlotState.Unlocking, state.ChestId, serverTimestampConverter.ConvertServerToLocalTimestamp(state.UnlockTimestamp), hasBeenSeen: true) is { } slot)
            slotTimerScheduler.Schedule(slotIndex, slot.GetTimeLeftInSeconds()).Forget();
    }

    public void SetSlotOpen(uint slotIndex, slot_state.Types.unlocked_state state) => Set(slotIndex, GachaSlotState.Open, state.ChestId, 0, hasBeenSeen: true);

    internal void CancelTimers()
    {
        foreach (var slotIndex in gachaSlots.Keys) slotTimerScheduler.Cancel(slotIndex);
    }

    /// <summary>
    /// Changes the slot directly, so that GachaId stays: the chest is still there to be opened.
    /// </summary>
    private void SetSlotUnlocked(uint slotIndex)
    {
        var slot = gachaSlots[slotIndex];
        (slot.GachaSlotState, slot.UnlockingTimestamp, slot.HasSeenFirstTime) = (GachaSlotState.Open, 0, true);
    }

    private GachaSlotInfo? Set(uint slotIndex, GachaSlotState state, string chest, double timestamp, bool hasBeenSeen)
    {
        if (GetGachaSlotInfo(slotIndex) is not { } slot)
        {
            Log.Warning($"The chest service tells of slot {slotIndex}, but its list has {gachaSlots.Count}.");
            return null;
        }
        // Otherwise an old countdown could later mark a slot as open that has since become free or
        // holds another chest.
        slotTimerScheduler.Cancel(slotIndex);
        (slot.SlotIndex, slot.GachaSlotState, slot.GachaId) = (slotIndex, state, chest);
        (slot.UnlockingTimestamp, slot.HasSeenFirstTime) = (timestamp, hasBeenSeen);
        return slot;
    }
}
