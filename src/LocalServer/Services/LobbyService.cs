/*
 * Handles what players ask of the lobby and pushes to them what happens there. Handle starts a
 * search through Matchmaking or clears it again. Introduce, TakeLeave and Invite are static and
 * answer no request: they go out by Push on the session's connection. Wrap puts each lobby
 * message, answered or pushed, as bytes into a backend message.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Connections;
using LocalServer.Matches;
using Game = Zelmora.Brevane.UserProto;
using Case = Brevane.UserProto.FromClient.ContentOneofCase;
using Lobby = Brevane.UserProto;

namespace LocalServer.Services;

/// <summary>The lobby in which players wait for a match. Its messages travel inside those of the backend.</summary>
internal sealed class LobbyService(Matchmaking matchmaking)
{
    /// <summary>
    /// The ids are relative to whoever reads them: each player is 1 to himself and sees the other
    /// as 2. Introduce and TakeLeave must use the same id, as the leave message names the opponent
    /// by nothing else.
    /// </summary>
    private const uint Self = 1, Opponent = 2;

    public FromServer? Handle(Session session, FromClient message)
    {
        var request = Lobby.FromClient.Parser.ParseFrom(message.BrevaneMsg);
        switch (request.ContentCase)
        {
            // A request without Matchmaking fails this guard and falls to the default case, where
            // it is logged and gets no answer.
            case Case.EnterLobbyRequest when request.EnterLobbyRequest.Matchmaking?.Group is { } group:
                // The group's bytes are parsed only to learn whether bots are wanted; the answer
                // returns the same bytes unchanged.
                matchmaking.Begin(session, Game.MatchmakingTier.Parser.ParseFrom(group).IsBotTier);
                return Wrap(new()
                {
                    EnterLobbyResponse = new()
                    {
                        YourMemberId = Self,
                        CountdownConstraints = new() { RequiredMembers = 2, RequiredOpposingParties = 2 },
                        Matchmaking = new() { Group = group },
                    },
                });
            case Case.LeaveLobby:
                session.Search = null;
                return null;
            default:
                ServerLog.Write($"Nothing answers {request.ContentCase} in the lobby.");
                return null;
        }
    }

    /// <summary>Shows a player whom he will meet.</summary>
    public static void Introduce(Session session, string opponent, int trophies)
    {
        var info = new Game.MemberInfo { UserId = opponent, TrophyRoadPoints = (uint)trophies };
        Push(session, new() { LobbyUpdate = new() { NewMember = new() { MemberId = Opponent, Info = info.ToByteString() } } });
    }

    /// <summary>The opponent whom a player was shown has gone.</summary>
    public static void TakeLeave(Session session) => Push(session, new() { LobbyUpdate = new() { MemberLeft = new() { MemberId = Opponent } } });

    /// <summary>Tells a player where his match is.</summary>
    public static void Invite(Session session, int port, ulong room)
    {
        var place = new Dravik.CommonProto.NetworkEndpoint { HostAndPort = new() { Host = session.Connection.ServerAddress, Port = (uint)port } };
        // The invitation is nested: this lobby message becomes bytes within a game message, which
        // becomes bytes within a second lobby message, which Push wraps for the backend. Each
        // layer must be serialized before the next is built.
        var finished = new Lobby.FromServer { LobbyingFinished = new() { JoinGameplay = new() { ServerEndpoint = place, RoomPublicationId = room } } };
        var invitation = new Game.FromServer { PlayMultiplayer = new() { LobbyingFinished = finished.ToByteString() } };
        Push(session, new() { GameSpecific = new() { GameOpaqueData = invitation.ToByteString() } });
    }

    /// <summary>
    /// The task is not awaited, so callers go on without waiting for the message to be sent.
    /// </summary>
    private static void Push(Session session, Lobby.FromServer message) => _ = session.Connection.PushAsync(Wrap(message));

    private static FromServer Wrap(Lobby.FromServer message) => new() { BrevaneMsg = message.ToByteString() };
}
