namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ExchangeRewardCards => new("exchangeRewardCards");
    public static CloudScript GetRewards => new("getRewards");
}
