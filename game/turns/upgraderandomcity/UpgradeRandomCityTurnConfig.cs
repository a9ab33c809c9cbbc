namespace Mercavia;

/// <summary>The cities and Alice rooms of a player among which one is drawn.</summary>
public sealed class UpgradeRandomCityTurnConfig(IBoardManager board, Player player) : TurnConfigBase<UpgradeRandomCityTurnDecision>(board)
{
    public IReadOnlyList<Cell> Cells { get; } = board.Map.GetCellsByCondition(cell => cell.IsUpgradableForPlayer(player));

    public override UpgradeRandomCityTurnDecision Check(UpgradeRandomCityTurnDecision decision) =>
        decision.CellId.InRange(Cells) ? decision : new(-1, decision.TimeStamp);
}
