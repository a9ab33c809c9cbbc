namespace Mercavia;

/// <summary>Which of his cities and Alice rooms a player can build up.</summary>
public sealed class UpgradeCityTurnConfig(IBoardManager board, Player player)
    : CellTurnConfig<UpgradeCityTurnDecision>(board, cell => cell.IsUpgradableForPlayer(player), (cellId, time) => new(cellId, time))
{
    public Player Player { get; } = player;
}
