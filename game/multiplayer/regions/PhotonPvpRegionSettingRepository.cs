/*
 * Maps a PvpRegionSetting to the definition to connect with, and a region code to the key of its
 * displayed name. Unknown input falls back to the automatic choice in both.
 */
namespace Mercavia;

/// <summary>The regions that a player can choose.</summary>
public static class PhotonPvpRegionSettingRepository
{
    static readonly PhotonPvpRegionSettingDef Auto = new(PvpRegionSetting.Auto, "", "eu", "us", "asia", "ru");

    static readonly Dictionary<string, LocaleKey> Names = new()
    {
        ["eu"] = "window_choose_region_txt_region_01",
        ["us"] = "window_choose_region_txt_region_02",
        ["asia"] = "window_choose_region_txt_region_03",
        ["ru"] = "window_choose_region_txt_region_04",
    };

    /// <summary>In the order in which they are offered.</summary>
    public static IReadOnlyList<PhotonPvpRegionSettingDef> RegionDefs { get; } =
    [Auto, new(PvpRegionSetting.Eu, "eu", "eu"), new(PvpRegionSetting.Us, "us", "us"), new(PvpRegionSetting.Asia, "asia", "asia")];

    /// <summary>
    /// Includes "ru", where Auto can lead although no entry of RegionDefs offers it alone.
    /// </summary>
    public static IReadOnlyList<string> TotalRegionFlags => Auto.PhotonRegions;

    /// <summary>
    /// RegionDefs has no entry for Ru, so Eu is looked up in its place; an undefined value such as
    /// 9 finds nothing and gives Auto.
    /// </summary>
    public static PhotonPvpRegionSettingDef GetRegionDef(PvpRegionSetting setting) =>
        setting == PvpRegionSetting.Ru
            ? GetRegionDef(PvpRegionSetting.Eu)
            : RegionDefs.FirstOrDefault(region => region.Id == setting) ?? Auto;

    /// <param name="photonCode">Empty for the best region.</param>
    public static LocaleKey GetName(string photonCode) => Names.GetValueOrDefault(photonCode, "window_choose_region_txt_auto");
}
