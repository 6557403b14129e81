using System.Net;
using System.Net.NetworkInformation;

namespace Foundation.Net;

/// <summary>What the platform says about the way to a host.</summary>
public static class InternetReachability
{
    /// <summary>This machine reaches itself without any network.</summary>
    public static bool CanReach(string? host) => host is null || IsThisMachine(host) || IsAnyNetworkUp();

    private static bool IsThisMachine(string host) =>
        host.Equals("localhost", StringComparison.OrdinalIgnoreCase)
        || (IPAddress.TryParse(host.Trim('[', ']'), out var address) && IPAddress.IsLoopback(address));

    private static bool IsAnyNetworkUp()
    {
        try
        {
            return NetworkInterface.GetIsNetworkAvailable();
        }
        catch (NetworkInformationException)
        {
            // The platform does not know: then the connection itself will tell.
            return true;
        }
    }
}
