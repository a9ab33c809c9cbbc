using System.Net;

namespace Mercavia;

/// <summary>Where the player is, as far as anybody needs to know. What isn't known is null.</summary>
public interface IGeolocation
{
    string? City { get; }

    string? Country { get; }

    string? CountryCode { get; }

    string? Region { get; }

    string? RegionName { get; }

    string? Zip { get; }

    IPAddress? IPAddress { get; }

    /// <summary>One of the callbacks runs, once.</summary>
    void Refresh(Action onComplete, Action onFailure);
}
