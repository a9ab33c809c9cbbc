namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetCurrentGoldPassContent => new("getCurrentGoldPassContent");
    public static CloudScript GetPlayerCurrentGoldPassProgress => new("getPlayerCurrentGoldPassProgress");
    public static CloudScript GrantGoldPassReward => new("grantGoldPassReward");
}
