/*
 * Chooses who answers a client's message, and has it answered under world.Gate, the lock under
 * which sessions end, too. Each ClientConnection hands in the messages that it reads and sends
 * back what it gets. Pings, pongs and the creation of a session are dealt with first, as they need
 * no session; the rest goes to the service listed for its kind of content.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Matches;
using LocalServer.Services;
using Case = Dravik.UserProto.FromClient.ContentOneofCase;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace LocalServer.Connections;

/// <summary>Which service answers which message.</summary>
internal sealed class MessageTable(World world, MatchServer matches)
{
    private readonly SessionService sessions = new(world, matches);

    /// <summary>
    /// Filled once: all sessions share these service objects, so the session comes with each call.
    /// </summary>
    private readonly Dictionary<Case, Func<Session, FromClient, FromServer?>> services = new()
    {
        [Case.LinkAccountRequest] = new LinkService(world).Link,
        [Case.GetUserProfileRequest] = new ProfileService(world).GetProfile,
        [Case.UpdateUserSettingsRequest] = new SettingsService(world).Update,
        [Case.GameSpecific] = new GameRequests(world).Handle,
        [Case.Wyx] = new WalletService(world).Handle,
        [Case.UpgradeProductRequest] = new UpgradeService(world).Upgrade,
        [Case.BrevaneMsg] = new LobbyService(new Matchmaking(world, matches)).Handle,
        [Case.Gacha] = new PackService(world).Handle,
        [Case.PrizeRoad] = new PrizeRoadService(world).Handle,
        [Case.TrophyRoad] = new TrophyRoadService(world).Handle,
    };

    /// <summary>One message of all clients at a time: services need no locks of their own.</summary>
    public FromServer? Handle(ClientConnection connection, FromClient message)
    {
        try
        {
            lock (world.Gate) return Answer(connection, message);
        }
        catch (Exception e) when (e is not InvalidProtocolBufferException)
        {
            // An InvalidProtocolBufferException passes through instead: the listener logs it as
            // the client's mistake and drops the connection.
            ServerLog.Write($"Answering {message.ContentCase} failed: {e}");
            return ClientConnection.Refusal(Reason.InternalError);
        }
    }

    public void Leave(ClientConnection connection)
    {
        // Waits until the message in hand is answered, so that no service loses the session
        // halfway.
        lock (world.Gate) sessions.End(connection);
    }

    private FromServer? Answer(ClientConnection connection, FromClient message)
    {
        switch (message.ContentCase)
        {
            case Case.Ping: return new FromServer { Pong = new() { Id = message.Ping.Id } };
            case Case.Pong: return sessions.Continue(connection.Session);
            case Case.CreateSessionRequest: return sessions.Create(connection, message.CreateSessionRequest);
        }
        // RunAsync returns after it has sent a ConnectionError, so a request without a session
        // ends the connection.
        if (connection.Session is not { } session) return ClientConnection.Refusal(Reason.Unauthorized);
        if (services.TryGetValue(message.ContentCase, out var service)) return service(session, message);
        ServerLog.Write($"Nothing answers {message.ContentCase}.");
        // Null sends nothing, and the connection goes on with its next message.
        return null;
    }
}
