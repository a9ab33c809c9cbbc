/*
 * Pairs a buyer with a cell and works out at each read whether he can buy it out, so the answer
 * follows his money.
 */
namespace Mercavia;

/// <summary>An opponent's city that can be bought out.</summary>
public sealed class RepurchaseTurnConfig(IBoardManager board, Player player, Cell cell) : TurnConfigBase<RepurchaseTurnDecision>(board)
{
    public Player Player { get; } = player;
    public Cell Cell { get; } = cell;

    public RepurchaseOptions RepurchaseAvailability
    {
        get
        {
            var answer = Cell.TryGetPriceToRepurchase(out int price);
            // Money matters only once the cell itself is available; a refusal by the cell keeps
            // its own reason.
            return answer == RepurchaseOptions.Available && !Player.PlayerInventory.IsEnoughMoney(price)
                ? RepurchaseOptions.UnavailableMoney
                : answer;
        }
    }

    public override RepurchaseTurnDecision Check(RepurchaseTurnDecision decision) => decision;
}
