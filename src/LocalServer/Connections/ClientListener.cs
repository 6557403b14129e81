/*
 * Accepts TCP clients in one loop and gives each a ClientConnection, which a task of its own
 * serves until the client goes. The dictionary of connections and their tasks has its own lock and
 * serves two ends: it limits how many clients there are, and it tells the shutdown whom to cut off
 * and wait for. Messages go to the MessageTable, which also hears when a connection is over.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;
using Dravik.UserProto;
using Google.Protobuf;

namespace LocalServer.Connections;

/// <summary>Takes in clients and serves each until it goes.</summary>
internal sealed class ClientListener(ServerSettings settings, X509Certificate2 certificate, MessageTable messages) : IAsyncDisposable
{
    private const int MostClients = 2000;

    private readonly TcpListener listener = new(settings.Address, settings.Port);
    private readonly Dictionary<ClientConnection, Task> clients = [];
    private Task accepting = Task.CompletedTask;

    /// <summary>
    /// With port 0 in the settings the system picks one, which shows here only after Start.
    /// </summary>
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Start()
    {
        listener.Start();
        accepting = AcceptAsync();
    }

    public async ValueTask DisposeAsync()
    {
        listener.Stop();
        // Once the loop has ended nobody can be added, so the copy below is complete.
        await accepting;
        Task[] serving;
        lock (clients)
        {
            serving = [.. clients.Values];
            foreach (var connection in clients.Keys) connection.Dispose();
        }
        // Outside the lock, which each ServeAsync still needs to remove its connection.
        await Task.WhenAll(serving);
    }

    private async Task AcceptAsync()
    {
        while (true)
        {
            TcpClient client;
            try
            {
                client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
            }
            catch (Exception e) when (e is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted or SocketError.Interrupted or SocketError.InvalidArgument })
            {
                // Stopping the listener makes the waiting accept fail like this; returning lets
                // DisposeAsync go on.
                return;
            }
            catch (SocketException)
            {
                continue; // That client has gone again.
            }
            // Held until the task is stored: a client that goes at once has to wait before it
            // removes itself, and so leaves no dead entry behind.
            lock (clients)
            {
                if (clients.Count >= MostClients)
                {
                    client.Dispose();
                    continue;
                }
                var connection = new ClientConnection(client, settings, messages.Handle);
                // On the pool: a slow handshake holds up nobody else.
                clients[connection] = Task.Run(() => ServeAsync(connection));
            }
        }
    }

    private async Task ServeAsync(ClientConnection connection)
    {
        try
        {
            await connection.RunAsync(certificate);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException or AuthenticationException)
        {
            // It has gone, or speaks something else.
        }
        catch (Exception e) when (e is InvalidDataException or InvalidProtocolBufferException)
        {
            ServerLog.Write($"A client was sent away: {e.Message}");
        }
        catch (Exception e)
        {
            ServerLog.Write($"Serving a client failed: {e}");
            await connection.RefuseAsync(ConnectionError.Types.Reason.InternalError);
        }
        finally
        {
            // Leave may wait for world.Gate, so it stays outside the lock on clients, which
            // accepting needs.
            messages.Leave(connection);
            connection.Dispose();
            lock (clients) clients.Remove(connection);
        }
    }
}
