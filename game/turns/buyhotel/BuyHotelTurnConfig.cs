/*
 * Sets the price and conditions of a hotel, worked out from the live board at each read.
 */
namespace Mercavia;

/// <summary>The last level of a city.</summary>
public sealed class BuyHotelTurnConfig(IBoardManager board, Player player, Cell cell) : TurnConfigBase<BuyHotelTurnDecision>(board)
{
    public Player Player { get; } = player;
    public Cell Cell { get; } = cell;

    public int Price => Cell.Building!.GetPriceToUpgrade(Cell.Building.MaxLevel);

    /// <summary>
    /// In the first round even a player with enough money gets UnavailableMoney.
    /// </summary>
    public PurchaseOption CanBuy =>
        Player.IsFirstRound || !Player.PlayerInventory.IsEnoughMoney(Price) ? PurchaseOption.UnavailableMoney : PurchaseOption.Available;

    /// <summary>
    /// Yes and no are both allowed, so nothing is replaced.
    /// </summary>
    public override BuyHotelTurnDecision Check(BuyHotelTurnDecision decision) => decision;
}
