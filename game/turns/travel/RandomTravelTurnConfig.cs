namespace Mercavia;

/// <summary>Where a player is about to be carried, and what staying costs him.</summary>
public sealed class RandomTravelTurnConfig(IBoardManager board, uint price, Cell targetCell)
    : TurnConfigBase<RandomTravelTurnDecision>(board)
{
    public uint Price { get; } = price;

    public Cell TargetCell { get; } = targetCell;

    public override RandomTravelTurnDecision Check(RandomTravelTurnDecision decision) => decision with { CellId = TargetCell.Id };
}
