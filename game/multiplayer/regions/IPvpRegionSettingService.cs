using Mercavia.Services;

namespace Mercavia;

/// <summary>Knows the regions where tables stand, and how fast each answers.</summary>
public interface IPvpRegionSettingService
{
    /// <summary>The region that this client plays in; null while it plays alone.</summary>
    string? CurrentRegionCode { get; }

    /// <summary>As they were last measured.</summary>
    IReadOnlyList<RoomRegion> GetPings();

    /// <summary>Measures all regions, and tells what came out.</summary>
    void UpdatePings(Action<IReadOnlyList<RoomRegion>> measured);
}
