namespace Mercavia;

/// <summary>
/// A debt that cash doesn't cover, and the property that can be sold for it. The window picks cells here; what its picks lack is made up
/// with the cheapest others, as few as cover it.
/// </summary>
public sealed class PayTurnConfig : TurnConfigBase<PayTurnDecision>
{
    readonly List<int> _selected = [];

    public PayTurnConfig(IBoardManager board, Player player, uint value)
        : base(board)
    {
        Player = player;
        Value = value;
        CellIds = [.. board.Map.GetAllCells().Where(cell => cell.GetOwner() == player).Select(cell => cell.Id)];
    }

    public Player Player { get; }

    /// <summary>The debt.</summary>
    public uint Value { get; }

    /// <summary>Null for the bank.</summary>
    public Player? Creditor { get; init; }

    public PaymentCause Cause { get; init; }

    /// <summary>All that the player owns.</summary>
    public IReadOnlyList<int> CellIds { get; }

    /// <summary>Cash and what the picked cells bring.</summary>
    public long SellSumTotal => SumWith(_selected);

    /// <summary>Whether selling everything covers the debt.</summary>
    public bool IsWithinReach => Fortune >= Value;

    /// <summary>Cash and what everything brings that he owns.</summary>
    public long Fortune => SumWith(CellIds);

    public bool Contains(int cellId) => _selected.Contains(cellId);

    public void Add(int cellId)
    {
        if (CellIds.Contains(cellId) && !Contains(cellId))
            _selected.Add(cellId);
    }

    public void Remove(int cellId) => _selected.Remove(cellId);

    public PayTurnDecision GetDecision(PayStrategy strategy) =>
        strategy switch
        {
            PayStrategy.Bankrupt => new(strategy, CellIds, Timestamp),
            PayStrategy.Auto => new(strategy, Complete([]), Timestamp),
            _ => new(strategy, Complete(_selected), Timestamp),
        };

    public override PayTurnDecision Check(PayTurnDecision decision)
    {
        // Others decide for a player who is away: they can't give him up while he has enough.
        bool isAllowed =
            decision.Strategy == PayStrategy.Bankrupt
                ? Player.IsConnected || !IsWithinReach
                : decision.CellIds.All(CellIds.Contains) && SumWith(decision.CellIds.Distinct()) >= Value;
        return isAllowed ? decision : new(PayStrategy.Auto, Complete([]), decision.TimeStamp);
    }

    List<int> Complete(IReadOnlyList<int> picked)
    {
        var cells = picked.ToList();
        foreach (int id in CellIds.Except(picked).OrderBy(PriceOf))
            if (SumWith(cells) < Value)
                cells.Add(id);
        // The last one may cover what those before it were to cover.
        foreach (int id in cells.Except(picked).OrderByDescending(PriceOf).ToList())
            if (SumWith(cells) - PriceOf(id) >= Value)
                cells.Remove(id);
        return cells;
    }

    long SumWith(IEnumerable<int> cellIds) => Player.PlayerInventory.Money + cellIds.Sum(id => (long)PriceOf(id));

    int PriceOf(int cellId) => Board.Map.GetCellById(cellId)!.Building!.GetSellPrice();
}
