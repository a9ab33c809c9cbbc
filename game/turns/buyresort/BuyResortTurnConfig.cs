namespace Mercavia;

/// <summary>A resort or an obelisk that nobody owns.</summary>
/// <param name="level">The level that it will get.</param>
public sealed class BuyResortTurnConfig(IBoardManager board, Player player, Cell cell, int level)
    : TurnConfigBase<BuyResortTurnDecision>(board)
{
    public Player Player { get; } = player;
    public Cell Cell { get; } = cell;
    public int Level { get; } = level;

    public int Price => Cell.Building!.GetPriceToUpgrade(Level);

    public PurchaseOption CanBuy =>
        !Player.PlayerInventory.IsEnoughMoney(Price) ? PurchaseOption.UnavailableMoney
        : Cell.Building!.Level < Level ? PurchaseOption.Available
        : PurchaseOption.UnavailableOther;

    public override BuyResortTurnDecision Check(BuyResortTurnDecision decision) => decision;
}
