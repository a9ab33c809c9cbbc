using System.Net.NetworkInformation;

namespace Mercavia;

/// <summary>Asks the system for a network, unless the services run on this very machine.</summary>
public sealed class NativeNetworkAccessor(Launch launch) : INativeNetworkAccessor
{
    public bool IsNetworkAvaliable => launch.ServedHere || NetworkInterface.GetIsNetworkAvailable();
}
