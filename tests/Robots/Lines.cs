using Foundation.Net;
using Google.Protobuf;
using Zelmora.Brevane.UserProto;

namespace Robots;

/// <summary>A game's two ways to the server, which can be broken.</summary>
/// <param name="port">The server's.</param>
internal sealed class Lines(int port) : IDisposable
{
    public FaultyProxy Lobby { get; } = new(port);

    /// <summary>Since the lobby has sent the player into a match.</summary>
    public FaultyProxy? Match { get; private set; }

    /// <summary>To be called when a game has begun: from then on its matches have such a line, too.</summary>
    public void Follow() => HeadlessGame.Resolve<DravikComm>().AddMessageListener<PlayMultiplayer>(LeadOverProxy);

    public void Cut()
    {
        Lobby.Cut();
        Match?.Cut();
    }

    public void Freeze()
    {
        Lobby.IsFrozen = true;
        Match?.IsFrozen = true;
    }

    /// <summary>Nobody gets back into a match that he has lost.</summary>
    public void Heal()
    {
        Lobby.Heal();
        Match?.Dispose();
        Match = null;
    }

    public void Dispose()
    {
        Lobby.Dispose();
        Match?.Dispose();
    }

    /// <summary>The lobby's word reaches this listener first.</summary>
    private void LeadOverProxy(PlayMultiplayer invitation)
    {
        var message = Brevane.UserProto.FromServer.Parser.ParseFrom(invitation.LobbyingFinished);
        var place = message.LobbyingFinished.JoinGameplay.ServerEndpoint.HostAndPort;
        Match?.Dispose();
        Match = new FaultyProxy((int)place.Port);
        place.Port = (uint)Match.Port;
        invitation.LobbyingFinished = message.ToByteString();
    }
}
