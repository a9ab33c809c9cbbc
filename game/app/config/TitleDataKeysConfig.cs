namespace Mercavia;

/// <summary>Under which names the backend keeps what it tells all players.</summary>
public sealed class TitleDataKeysConfig : ConfigBase
{
    public string LootboxesSchedule { get; set; } = "";
    public string RatingAwards { get; set; } = "";
    public string LeaguesCurrentIterations { get; set; } = "";
    public string CloudScripts { get; set; } = "";
}
