namespace Mercavia;

/// <summary>How far a player can build up a city or an Alice room at once. The hotel of a city is sold in a turn of its own.</summary>
public sealed class BuyCityTurnConfig : TurnConfig<BuyCityTurnDecision>
{
    readonly int _topLevel;

    /// <param name="maxLevel">No higher than this; null when only money and laps count.</param>
    public BuyCityTurnConfig(IBoardManager board, Cell cell, Player player, Player payingPlayer, int? maxLevel = null)
        : base(board)
    {
        Cell = cell;
        Player = player;
        PayingPlayer = payingPlayer;
        var building = cell.Building!;
        _topLevel = building.MaxLevel - (cell.CellData.CellType == CellType.City ? 1 : 0);
        MaxLevel = building.Level;
        while (MaxLevel < _topLevel && CanAdd(MaxLevel + 1))
            MaxLevel++;
        MaxLevel = Math.Min(MaxLevel, maxLevel ?? MaxLevel);

        bool CanAdd(int level) =>
            payingPlayer.PlayerInventory.IsEnoughMoney(building.GetPriceToUpgrade(level)) && !(level == _topLevel && player.IsFirstRound);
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
        : Player.IsFirstRound && MaxLevel == _topLevel - 1 ? PurchaseOption.UnavailableFirstLap
        : PurchaseOption.UnavailableMoney;

    public override BuyCityTurnDecision Check(BuyCityTurnDecision decision) =>
        decision.TargetLevel <= MaxLevel ? decision : new(-1, decision.TimeStamp);
}
