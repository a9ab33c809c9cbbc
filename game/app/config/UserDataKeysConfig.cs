/*
 * Holds key names that ConfigBase fills from JSON, matching each property by its serialized name
 * whatever the letter case, so renaming a property cuts it off from its entry, and one that no
 * text names stays empty.
 */
namespace Mercavia;

/// <summary>Under which names the backend keeps what belongs to one player.</summary>
public sealed class UserDataKeysConfig : ConfigBase
{
    public string LastRewardChipsRating { get; set; } = "";
    public string MyAvatarDispayOptions { get; set; } = "";
    public string PlayedGames { get; set; } = "";
    public string CouponCount { get; set; } = "";
    public string ActivatedSmiles { get; set; } = "";
    public string ActivatedSteamItems { get; set; } = "";
    public string PvpRegionSettings { get; set; } = "";
    public string RemainigLinkAttempts { get; set; } = "";
    public string BoostersForChipsOfferCooldown { get; set; } = "";
    public string LeaguesExcludedPlayers { get; set; } = "";
    public string LeagueGamesCount { get; set; } = "";
}
