namespace Mercavia;

/// <summary>How far a player can build up a city or an Alice room at once. The hotel of a city is sold in a turn of its own.</summary>
public class BuyCityTurnConfig : TurnConfigBase<BuyCityTurnDecision>
{
    /// <param name="maxLevel">No higher than this; null when only money and laps count.</param>
    public BuyCityTurnConfig(IBoardManager board, Cell cell, Player player, Player payingPlayer, int? maxLevel = null)
        : base(board)
    {
        Cell = cell;
        Player = player;
        PayingPlayer = payingPlayer;
        MaxLevel = Math.Min(GetAvailableMaxLevel(cell.Building!), maxLevel ?? int.MaxValue);
    }

    public Cell Cell { get; }

    /// <summary>Who will own it.</summary>
    public Player Player { get; }

    /// <summary>Most often the same; a card can make somebody else pay.</summary>
    public Player PayingPlayer { get; }

    /// <summary>The present level when nothing can be bought.</summary>
    public int MaxLevel { get; }

    public PurchaseOption CanBuy =>
        Cell.Building!.Level < MaxLevel ? PurchaseOption.Available
        : Player.IsFirstRound && MaxLevel == TopLevel - 1 ? PurchaseOption.UnavailableFirstLap
        : PurchaseOption.UnavailableMoney;

    /// <summary>Levels at the top that aren't sold here.</summary>
    int BuildingLevelDecrement => Cell.CellData.CellType == CellType.City ? 1 : 0;

    /// <summary>The highest level that is ever sold here.</summary>
    public int TopLevel => Cell.Building!.MaxLevel - BuildingLevelDecrement;

    /// <summary>What visitors will pay him at a level.</summary>
    public double GetRent(int level) => Board.Map.GetRentAt(Cell, level, Player);

    public override BuyCityTurnDecision Check(BuyCityTurnDecision decision) =>
        decision.TargetLevel <= MaxLevel ? decision : new(-1, decision.TimeStamp);

    int GetAvailableMaxLevel(BuildingBase building)
    {
        int level = building.Level;
        while (level < TopLevel && CanAdd(level + 1))
            level++;
        return level;

        // The first lap withholds the top, whatever there is to spend.
        bool CanAdd(int next) =>
            PayingPlayer.PlayerInventory.IsEnoughMoney(building.GetPriceToUpgrade(next)) && !(next == TopLevel && Player.IsFirstRound);
    }
}
