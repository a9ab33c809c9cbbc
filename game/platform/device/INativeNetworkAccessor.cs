namespace Mercavia;

/// <summary>Tells whether the online services can be reached at all.</summary>
public interface INativeNetworkAccessor
{
    bool IsNetworkAvaliable { get; }
}
