using System.Net;
using System.Net.Sockets;

namespace Mercavia.Services;

/// <summary>Tells callers apart by where they come from.</summary>
public static class AddressName
{
    /// <summary>Null for those of this machine: they are its own affair.</summary>
    public static string? Of(IPAddress? address) =>
        address == null || IPAddress.IsLoopback(address) ? null
        // A home has 256 nets of the sixth version, which begin alike.
        : address is { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false }
            ? Convert.ToHexString(address.GetAddressBytes(), 0, 7)
        : address.MapToIPv4().ToString();
}
