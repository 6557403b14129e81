using System.Net;

namespace LocalServer.Connections;

/// <summary>Who is connected to a port, by address. One address gets only a part of it, or it would keep out everybody else.</summary>
/// <param name="clock">Tells how fast messages come.</param>
/// <param name="mostOfOneAddress">Connections. Many games may share an address.</param>
/// <param name="messagesPerSecond">Of one address, too.</param>
internal sealed class Visitors(TimeProvider clock, int mostOfOneAddress, int messagesPerSecond)
{
    private readonly int mostConnections = 10 * mostOfOneAddress;

    private readonly Dictionary<IPAddress, (int Connections, RateLimit Messages)> visitors = [];
    private int total;

    /// <summary>Serves a connection, unless there are too many already.</summary>
    /// <param name="address">Where it comes from.</param>
    /// <param name="serve">Gets the limit for all that this address sends.</param>
    public async Task ServeAsync(IPAddress address, Func<RateLimit, Task> serve)
    {
        if (Enter(address) is not { } messages) return;
        try
        {
            await serve(messages);
        }
        finally
        {
            Leave(address);
        }
    }

    private RateLimit? Enter(IPAddress address)
    {
        lock (visitors)
        {
            var (connections, messages) = visitors.TryGetValue(address, out var known) ? known : (0, new RateLimit(messagesPerSecond, clock));
            if (connections >= mostOfOneAddress || total >= mostConnections) return null;
            visitors[address] = (connections + 1, messages);
            total++;
            return messages;
        }
    }

    private void Leave(IPAddress address)
    {
        lock (visitors)
        {
            var (connections, messages) = visitors[address];
            if (connections == 1) visitors.Remove(address);
            else visitors[address] = (connections - 1, messages);
            total--;
        }
    }
}
