namespace Mercavia;

/// <summary>The bank pays the active player for the cells that his side owns.</summary>
/// <param name="rewards">For each cell of a type.</param>
/// <param name="consolation">For who would get nothing.</param>
public sealed class GrantRewardsForOwnedCellsCommand(IBoardManager board, IReadOnlyDictionary<CellType, uint> rewards, uint consolation)
    : TurnCommand(board)
{
    [Card(CardType.RabbitHole)]
    static void OnCard(CardPlay play)
    {
        var prices = play.Board.Prices;
        var rewards = new Dictionary<CellType, uint> { [CellType.AliceRoom] = prices.AliceKeyBounsAmount };
        play.ShowEffect();
        play.Start(new GrantRewardsForOwnedCellsCommand(play.Board, rewards, prices.NoAliceKeysBonusAmount));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        long total = Map.GetAllCells()
            .Where(cell => cell.Team == player.Team)
            .Sum(cell => (long)rewards.GetValueOrDefault(cell.CellData.CellType));
        GameplayInventory.BankPayToPlayer(
            player,
            total == 0 ? consolation : (uint)Math.Min(total, uint.MaxValue),
            new(PaymentReason.Reward)
        );
        Complete();
    }
}
