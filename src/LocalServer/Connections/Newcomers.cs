using System.Net;

namespace LocalServer.Connections;

/// <summary>How many have lately joined from each address: one machine could fill the disk with accounts.</summary>
internal sealed class Newcomers(TimeProvider clock, int mostOfOneAddress)
{
    private static readonly TimeSpan Period = TimeSpan.FromHours(1);

    private readonly Dictionary<IPAddress, int> joined = [];
    private DateTimeOffset begun = clock.GetUtcNow();

    /// <summary>False: too many have joined from there. He may try again later.</summary>
    public bool Admit(IPAddress address)
    {
        // Also when the machine's clock was set back.
        if ((clock.GetUtcNow() - begun).Duration() >= Period)
        {
            joined.Clear();
            begun = clock.GetUtcNow();
        }
        var count = joined.GetValueOrDefault(address);
        if (count >= mostOfOneAddress) return false;
        joined[address] = count + 1;
        return true;
    }
}
