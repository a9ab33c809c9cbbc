/*
 * Names the backend functions of the investor pass, with the types of payload and answer. Every
 * read makes a new request, so what one caller chains onto it doesn't reach another.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ActivateBattlePass => new("ActivateBattlePass");
    public static CloudScript<InvestorPassClaim, bool> ClaimBattlePassReward => new("claimBattlePassReward") { IsOrder = true };
    public static CloudScript<InvestorPassSeason> GetCurrentBattlePassEvent => new("getCurrentBattlePassEvent");
    public static CloudScript<bool> SendUnclaimedBattlePassRewards => new("sendUnclaimedBattlePassRewards");
}
