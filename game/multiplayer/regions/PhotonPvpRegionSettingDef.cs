namespace Mercavia;

/// <summary>What a choice of region means to the service where players meet.</summary>
/// <param name="PhotonCode">The region to connect to; empty for the best one.</param>
/// <param name="PhotonRegions">All regions where the choice can lead.</param>
public sealed record PhotonPvpRegionSettingDef(PvpRegionSetting Id, string PhotonCode, params IReadOnlyList<string> PhotonRegions)
{
    public bool ContainsPhotonCode(string code) => PhotonRegions.Contains(code);

    public bool Equals(PhotonPvpRegionSettingDef? other) => other?.Id == Id;

    public override int GetHashCode() => (int)Id;

    public override string ToString() => $"Id:{Id}, Code:{PhotonCode}, regions:{string.Join(';', PhotonRegions)}";
}
