/*
 * Names the gold pass's backend calls: two read its state, and the third, marked IsOrder, sends a
 * rank's name and gets the prizes back.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<GoldPassContent> GetCurrentGoldPassContent => new("getCurrentGoldPassContent");
    public static CloudScript<GoldPassProgress> GetPlayerCurrentGoldPassProgress => new("getPlayerCurrentGoldPassProgress");
    public static CloudScript<string, List<Reward>> GrantGoldPassReward => new("grantGoldPassReward") { IsOrder = true };
}
