using Mercavia.Engine;

namespace Mercavia;

/// <summary>What the start is worth.</summary>
public static class StartRewardUtils
{
    /// <summary>The money that a player gets for passing a start cell, with what his side's property adds.</summary>
    public static uint GetStartMoneyReward(Player player, Cell cell, IBoardManager board)
    {
        if (!cell.IsStartCell())
        {
            World.Current?.Log.Error($"Trying to get start money reward for cell of type {cell.CellData.CellType}");
            return 0;
        }
        var rules = board.RulesConfig.GeneralSettings;
        long reward = rules.PlayersLapMoney;
        foreach (var (type, amount) in rules.RewardsForOwnedCellsOnLap)
            reward += (long)amount * board.Map.GetAllCells().Count(owned => owned.CellData.CellType == type && owned.Team == player.Team);
        uint money = (uint)Math.Clamp(reward, 0, uint.MaxValue);
        player.BonusesHolder.TryApplyBonus(CellControlBonusType.ModifyCellPassMoneyReward, ref money);
        return money;
    }
}
