/*
 * Turns the chest service's responses into the states of slots. The constructor subscribes to
 * GachaNetworkManager, whose events lead to the overridable handlers here, and these pass slots on
 * to UpdateSlotState and so to GachaSlotsController. A new session only marks the slots as
 * outdated; the next slot list then builds a new controller. Slot changes that come before the
 * first list are dropped.
 */
using Dravik.UserProto;
using Foundation.Net;
using VyGacha.Proto;
using Case = VyGacha.Proto.slot_state.TypeStateOneofCase;
using OpenResult = VyGacha.Proto.chest_open_response.Types.result_type;
using UnlockResult = VyGacha.Proto.slot_chest_unlock_response.Types.type_result;

namespace Game.Packs;

/// <summary>The client of the chest service: opens chests that are products, and follows those that unlock in slots. Games derive theirs from it.</summary>
public abstract class GachaService
{
    private readonly GachaNetworkManager gachaNetworkManager;
    private readonly ServerTimestampConverter serverTimestampConverter;
    private GachaPersistence? gachaPersistence;
    /// <summary>
    /// Set by a new session and cleared by the list that follows. In between, the old controller
    /// stays in use.
    /// </summary>
    private bool overwriteGachaSlots;

    protected GachaService(DravikComm dravikComm, ServerTimestampConverter serverTimestampConverter)
    {
        this.serverTimestampConverter = serverTimestampConverter;
        gachaNetworkManager = new GachaNetworkManager(dravikComm);
        gachaNetworkManager.RegisterForCreateSession(OnCreateSessionResponse);
        gachaNetworkManager.OnGetSlotsResponseReceived += slots => OnGetSlotsResponse(slots);
        gachaNetworkManager.OnChestUnlockResponseReceived += response => OnChestUnlockResponse(response);
        gachaNetworkManager.OnChestOpenResponseReceived += (response, id) => ParseChestOpenResponse(response.OpenResponse, id, isFromSlotChestOpen: true);
        // A broken lock opens the chest as well, so it takes the same path. Refusals arrive here
        // too, and ParseChestOpenResponse sorts them out.
        gachaNetworkManager.OnChestBreakLockResponseReceived += (response, id) => ParseChestOpenResponse(response.OpenResponse, id, isFromSlotChestOpen: true);
        gachaNetworkManager.OnProductChestOpenResponseReceived += (response, id) => ParseChestOpenResponse(response.OpenResponse, id, isFromSlotChestOpen: false);
    }

    /// <summary>Null until the service has told of slots.</summary>
    public GachaSlotsController? GachaSlotsController { get; private set; }

    /// <summary>Null when no usable answer came. What the answer brings has been taken in by then.</summary>
    public virtual Task<product_chest_open_response?> SendProductChestOpenRequest(string productId, CancellationToken cancellation) =>
        gachaNetworkManager.SendProductChestOpenRequest(productId, cancellation);

    /// <summary>The chest in a slot may be opened now.</summary>
    protected virtual void OnSlotTimerExpired(uint slotIndex) { }

    protected virtual void OnGetSlotsResponse(chest_slots slots)
    {
        // Within a session, a further list only updates the slots that exist; their number is
        // fixed when the controller is built.
        if (GachaSlotsController is null || overwriteGachaSlots)
        {
            // Without this, countdowns of the old controller would go on and still call
            // OnSlotTimerExpired.
            GachaSlotsController?.CancelTimers();
            // gachaPersistence is null if no session response has come yet; locked slots then
            // count as not seen.
            GachaSlotsController = new GachaSlotsController(slots.Slots.Count, gachaPersistence, serverTimestampConverter, OnSlotTimerExpired);
            overwriteGachaSlots = false;
        }
        foreach (var slot in slots.Slots) UpdateSlotState(slot);
    }

    protected virtual void OnChestUnlockResponse(slot_chest_unlock_response response)
    {
        if (response.Result == UnlockResult.Success) UpdateSlotState(response.Slot);
    }

    /// <summary>Called for every chest that the service opens, or refuses to open.</summary>
    protected virtual void ParseChestOpenResponse(chest_open_response? chestOpenResponse, ulong messageId, bool isFromSlotChestOpen)
    {
        // A product's chest lies in no slot, and a refusal changes none. Missing success data
        // gives a null slot, which UpdateSlotState ignores.
        if (isFromSlotChestOpen && chestOpenResponse is { Result: OpenResult.Success }) UpdateSlotState(chestOpenResponse.SuccessData?.Slot);
    }

    private void UpdateSlotState(chest_slot? slot)
    {
        if (slot?.State is not { } state || GachaSlotsController is not { } slots) return;
        // A state with none of these cases set leaves the slot as it is.
        switch (state.TypeStateCase)
        {
            case Case.Free: slots.SetSlotFree(slot.Index); break;
            case Case.Locked: slots.SetSlotLocked(slot.Index, state.Locked); break;
            case Case.Unlocking: slots.SetSlotUnlocking(slot.Index, state.Unlocking); break;
            case Case.Unlocked: slots.SetSlotOpen(slot.Index, state.Unlocked); break;
        }
    }

    private void OnCreateSessionResponse(CreateSessionResponse response)
    {
        overwriteGachaSlots = true;
        // The controller gets this only when the next list rebuilds it; until then it asks the
        // earlier player's, if there was one.
        gachaPersistence = new GachaPersistence(response.UserId);
    }
}
