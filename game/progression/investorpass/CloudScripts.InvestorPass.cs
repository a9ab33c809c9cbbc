namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ActivateBattlePass => new("ActivateBattlePass");
    public static CloudScript ClaimBattlePassReward => new("claimBattlePassReward");
    public static CloudScript GetCurrentBattlePassEvent => new("getCurrentBattlePassEvent");
    public static CloudScript<bool> SendUnclaimedBattlePassRewards => new("sendUnclaimedBattlePassRewards");
}
