/*
 * Hands incoming changes and context data to the views that can show them. The receiver unpacks
 * opaque data into an update, whose changes go to each willing handler, while context messages are
 * paired with handlers by position. Handlers are awaited in list order, so one starts after the
 * one before has finished.
 */
using Engine.Container;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Game.Economy;

public sealed class WyxViewContainer(
    IReadOnlyList<IWyxViewHandler> wyxViewHandlers, IReadOnlyList<IWyxContextDataViewHandler>? wyxContextDataViewHandlers = null) : IWyxViewContainer
{
    private readonly IReadOnlyList<IWyxContextDataViewHandler> wyxContextDataViewHandlers = wyxContextDataViewHandlers ?? [];

    [Inject] private readonly WyxMessageReceiver wyxMessageReceiver = null!;

    public async Task Open(ByteString? wyxOpaqueData, IMessage message)
    {
        if (wyxMessageReceiver.TryReceiveMessage(wyxOpaqueData, message, out var update) && update is not null)
            await Open(update.Changes?.GetValues() ?? []);
    }

    /// <summary>Changes or context, never both.</summary>
    public Task Open(WyxUpdate? wyxUpdate) =>
        wyxUpdate?.Changes?.GetValues() is { Count: > 0 } changes ? Open(changes) : Open(wyxUpdate?.ContextData);

    public async Task Open(IReadOnlyCollection<IProductPropertyValue> changes)
    {
        // A product without a type counts as "". The types only decide who opens: a willing
        // handler gets all changes, other types included.
        string[] types = [.. changes.Select(c => c.Product.Type ?? "").Distinct()];
        foreach (var handler in wyxViewHandlers)
            if (handler.CanOpen(types)) await handler.Open(changes);
    }

    public async Task Open(IReadOnlyCollection<byte[]>? contextData)
    {
        if (contextData is null or { Count: 0 }) return;
        Any[] messages = [.. contextData.Select(Any.Parser.ParseFrom)];
        // CanOpen sees the types of all messages, Open just the one at the handler's index.
        string[] types = [.. messages.Select(m => m.TypeUrl)];
        // Handler and message belong together by their position.
        for (var i = 0; i < Math.Min(wyxContextDataViewHandlers.Count, messages.Length); i++)
            if (wyxContextDataViewHandlers[i].CanOpen(types)) await wyxContextDataViewHandlers[i].Open(messages[i]);
    }
}
