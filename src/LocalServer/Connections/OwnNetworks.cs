using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace LocalServer.Connections;

/// <summary>The networks that this machine is in.</summary>
internal static class OwnNetworks
{
    private static IEnumerable<IPInterfaceProperties> All => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
        .Select(network => network.GetIPProperties());

    /// <summary>The address by which the house's other machines reach this one.</summary>
    public static IPAddress FindAddress() => All
        .OrderByDescending(network => network.GatewayAddresses.Count)
        .SelectMany(network => network.UnicastAddresses)
        .Select(own => own.Address)
        .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork) ?? IPAddress.Loopback;

    /// <summary>Whether somebody is in one of them, too. Under a router's own address comes whoever it has let in from outside.</summary>
    public static bool Hold(IPAddress visitor) => IPAddress.IsLoopback(visitor) || All
        .Where(network => network.GatewayAddresses.All(router => !router.Address.Equals(visitor)))
        .SelectMany(network => network.UnicastAddresses)
        .Any(own => own.Address.AddressFamily == AddressFamily.InterNetwork && IsNear(own, visitor));

    private static bool IsNear(UnicastIPAddressInformation own, IPAddress visitor) =>
        own.IPv4Mask.GetAddressBytes().Zip(own.Address.GetAddressBytes(), visitor.GetAddressBytes()).All(bits => (bits.First & bits.Second) == (bits.First & bits.Third));
}
