/*
 * Unpacks the game's request from the bytes in a backend message, finds its service by content
 * case in a table, and packs the answer the same way. A new kind of request needs an entry in that
 * table; one without an entry is logged and yields null.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Connections;
using Zelmora.Dravik.UserProto;
using Case = Zelmora.Dravik.UserProto.FromClientExtension.ContentOneofCase;

namespace LocalServer.Services;

/// <summary>The game's own messages, which travel inside those of the backend.</summary>
internal sealed class GameRequests(World world)
{
    private readonly Dictionary<Case, Func<Session, FromClientExtension, FromServerExtension>> services = new()
    {
        [Case.GetDeckRequest] = new DeckService(world).Get,
        [Case.UpdateDeckRequest] = new DeckService(world).Update,
        [Case.CollectMatchRewardRequest] = new MatchRewardService(world).Collect,
        [Case.GetPointsBankRequest] = new PointsBankService(world).Get,
    };

    public FromServer? Handle(Session session, FromClient message)
    {
        // Empty data parses as a message without content, whose case None has no entry and so ends
        // in the log.
        var request = FromClientExtension.Parser.ParseFrom(message.GameSpecific.GameOpaqueData);
        if (services.TryGetValue(request.ContentCase, out var service))
            return new FromServer { GameSpecific = new GameSpecific { GameOpaqueData = service(session, request).ToByteString() } };
        ServerLog.Write($"Nothing answers {request.ContentCase}.");
        return null;
    }
}
