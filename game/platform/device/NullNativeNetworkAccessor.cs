namespace Mercavia;

/// <summary>For services that run on this very machine: nobody has to be asked.</summary>
public sealed class NullNativeNetworkAccessor : INativeNetworkAccessor
{
    public bool IsNetworkAvaliable => true;
}
