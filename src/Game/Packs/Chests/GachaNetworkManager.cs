/*
 * Carries the chest service's messages inside Gacha envelopes, whose opaque bytes hold a
 * client_request on the way out and a server_response on the way in. An incoming envelope is
 * parsed once by the listener and raised as the one event that fits its response case.
 * GachaService subscribes to these events, and its own request for a product chest also gets the
 * answer back directly.
 */
using Dravik.UserProto;
using Foundation.Net;
using Google.Protobuf;
using VyGacha.Proto;
using Case = VyGacha.Proto.server_response.ResponseOneofCase;
using OpenResult = VyGacha.Proto.chest_open_response.Types.result_type;
using SlotsResult = VyGacha.Proto.get_slots_response.Types.result_type;

namespace Game.Packs;

/// <summary>Wraps the chest service's messages into those of the server connection, and tells what the service says.</summary>
public sealed class GachaNetworkManager
{
    private readonly DravikComm dravikComm;

    /// <summary>Listens at once: whoever asks later gets his answer after the listeners here have had it.</summary>
    public GachaNetworkManager(DravikComm dravikComm)
    {
        this.dravikComm = dravikComm;
        dravikComm.AddMessageListener<Gacha>(OnGachaMessageReceived);
    }

    /// <summary>
    /// Raised only for a successful answer that does carry slots.
    /// </summary>
    public event Action<chest_slots>? OnGetSlotsResponseReceived;

    /// <summary>
    /// Raised whatever the result, so the listener must check it.
    /// </summary>
    public event Action<slot_chest_unlock_response>? OnChestUnlockResponseReceived;

    /// <summary>
    /// Raised only when the chest was opened; a refusal is dropped in ParseServerResponse.
    /// </summary>
    public event Action<slot_chest_open_response, ulong>? OnChestOpenResponseReceived;

    /// <summary>
    /// Unlike the event for opening, this one also passes refusals on.
    /// </summary>
    public event Action<slot_chest_break_lock_response, ulong>? OnChestBreakLockResponseReceived;

    /// <summary>
    /// Passes refusals on too, and may carry no OpenResponse.
    /// </summary>
    public event Action<product_chest_open_response, ulong>? OnProductChestOpenResponseReceived;

    public void RegisterForCreateSession(Action<CreateSessionResponse> callback) => dravikComm.AddMessageListener(callback);

    /// <summary>Null when no usable answer came.</summary>
    public async Task<product_chest_open_response?> SendProductChestOpenRequest(string productId, CancellationToken cancellation)
    {
        // The request is serialised into the envelope's bytes, as the connection deals in Gacha
        // messages.
        var request = new client_request { ProductChestOpenRequestData = new() { ProductId = productId } };
        var answer = await SendRequest(new Gacha { GachaOpaqueData = request.ToByteString() }, cancellation);
        // The answer is parsed here a second time, apart from the listener. The property is null
        // when the answer holds another kind of response, so the caller gets null then as well.
        return answer is null ? null : server_response.Parser.ParseFrom(answer.GachaOpaqueData).ProductChestOpenResponseData;
    }

    private Task<Gacha?> SendRequest(Gacha message, CancellationToken cancellation) => dravikComm.AskAsync<Gacha>(message, cancellation);

    private void OnGachaMessageReceived(Gacha message, ulong messageId) =>
        ParseServerResponse(server_response.Parser.ParseFrom(message.GachaOpaqueData), messageId);

    private void ParseServerResponse(server_response response, ulong messageId)
    {
        // A response that matches no case, or fails the condition of its case, ends here without
        // an event.
        switch (response.ResponseCase)
        {
            case Case.SlotChestUnlockResponseData:
                OnChestUnlockResponseReceived?.Invoke(response.SlotChestUnlockResponseData);
                break;
            case Case.SlotChestBreakLockResponseData:
                OnChestBreakLockResponseReceived?.Invoke(response.SlotChestBreakLockResponseData, messageId);
                break;
            case Case.SlotChestOpenResponseData when response.SlotChestOpenResponseData.OpenResponse is { Result: OpenResult.Success }:
                OnChestOpenResponseReceived?.Invoke(response.SlotChestOpenResponseData, messageId);
                break;
            case Case.ProductChestOpenResponseData:
                OnProductChestOpenResponseReceived?.Invoke(response.ProductChestOpenResponseData, messageId);
                break;
            case Case.GetSlotsResponseData when response.GetSlotsResponseData is { Result: SlotsResult.Success, Slots: { } slots }:
                OnGetSlotsResponseReceived?.Invoke(slots);
                break;
        }
    }
}
