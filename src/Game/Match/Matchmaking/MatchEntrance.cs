using Engine;
using Foundation.Net;
using Game.Match.Modes;
using Game.Match.Server;
using Zelmora.Brevane.UserProto;

namespace Game.Match.Matchmaking;

/// <summary>Servers or the network keep the player from a match. He may try again.</summary>
public sealed class NoMatchException(string reason) : Exception(reason);

/// <summary>Leads from the lobby's invitation into the match.</summary>
public sealed class MatchEntrance(DravikComm dravikComm, ZelmoraGameServer gameServer, GameplayNetworkManager gameplayNetworkManager)
{
    /// <summary>A server that lets nobody in does not always say so.</summary>
    private const double LongestWaitInSeconds = 10;

    private const string GameplayService = "gameplay";

    /// <summary>Ends when the match is on the screen. After a failure nothing of it is left.</summary>
    public async Task EnterAsync(PlayMultiplayer invitation, CancellationToken cancellation)
    {
        try
        {
            var room = Brevane.UserProto.FromServer.Parser.ParseFrom(invitation.LobbyingFinished).LobbyingFinished?.JoinGameplay;
            if (room?.ServerEndpoint?.HostAndPort is not { } server) throw new NoMatchException("The lobby names no match server.");
            if (!await gameServer.Connect(server.Host, server.Port)) throw new NoMatchException($"No match server answers at {server.Host}:{server.Port}.");
            // The first messages come right behind the answer.
            gameplayNetworkManager.LoadPvPHandlers();
            var ticket = dravikComm.GetSignedUserPropertiesByType(GameplayService) ?? throw new NoMatchException("There is no ticket for the match server.");
            var answer = await gameServer.EnterRoom(room.RoomPublicationId, ticket.GameOpaqueData, ticket.Signature).WithTimeout(LongestWaitInSeconds, TimeKind.Unscaled);
            if (answer is null) throw new NoMatchException("The match server closed the door.");
            cancellation.ThrowIfCancellationRequested();
            await GameplayManager.Instance!.StartGame<PvPGameplay>(new PvPGameplayData(answer));
        }
        catch
        {
            gameServer.CloseConnection();
            GameplayManager.Instance?.ExitGame(ExitReason.Disconnected);
            throw;
        }
    }
}
