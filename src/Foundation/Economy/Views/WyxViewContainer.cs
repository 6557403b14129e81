/*
 * Offers wallet changes and server messages to handlers in list order, awaiting each presentation
 * before the next. The overloads lead into one another: raw bytes go through WyxMessageReceiver
 * and end as changes, and an update ends as changes or as context data.
 */
using Engine.Container;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Foundation.Economy;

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
        var types = GetProductTypesByChanges(changes);
        // There is no stop at the first match: each handler that accepts the types shows the whole
        // set of changes.
        foreach (var handler in wyxViewHandlers)
            if (handler.CanOpen(types)) await handler.Open(changes);
    }

    public async Task Open(IReadOnlyCollection<byte[]>? contextData)
    {
        if (contextData is null or { Count: 0 }) return;
        // CanOpen sees the types of all messages, but Open gets one. With two handlers and three
        // messages, the third message only counts as a type.
        var types = GetMessageTypestFromContextData(contextData, out var messages);
        // Handler and message belong together by their position.
        for (var i = 0; i < Math.Min(wyxContextDataViewHandlers.Count, messages.Length); i++)
            if (wyxContextDataViewHandlers[i].CanOpen(types)) await wyxContextDataViewHandlers[i].Open(messages[i]);
    }

    /// <summary>
    /// Each type appears once, and a null type counts as empty text.
    /// </summary>
    private static string[] GetProductTypesByChanges(IReadOnlyCollection<IProductPropertyValue> changes) =>
        [.. changes.Select(change => change.Product.Type ?? "").Distinct()];

    private static string[] GetMessageTypestFromContextData(IReadOnlyCollection<byte[]> contextData, out Any[] messages)
    {
        // All messages are parsed before a handler opens, so damaged bytes throw before anything
        // is shown.
        messages = [.. contextData.Select(Any.Parser.ParseFrom)];
        return [.. messages.Select(message => message.TypeUrl)];
    }
}
