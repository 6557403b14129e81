using System.Net;

namespace LocalServer.Connections;

/// <summary>Connections without a session yet. One address may hold only some of the places, or its silence would keep out everybody else.</summary>
internal sealed class Newcomers
{
    private const int MostOfOneAddress = 50;

    private readonly List<ClientConnection> connections = [];

    /// <summary>False when its address has too many already.</summary>
    public bool TryAdd(ClientConnection connection)
    {
        lock (connections)
        {
            connections.RemoveAll(other => other.Session is not null);
            if (connections.Count(other => other.RemoteAddress.Equals(connection.RemoteAddress)) >= MostOfOneAddress) return false;
            connections.Add(connection);
            return true;
        }
    }

    public void Remove(ClientConnection connection)
    {
        lock (connections) connections.Remove(connection);
    }
}
