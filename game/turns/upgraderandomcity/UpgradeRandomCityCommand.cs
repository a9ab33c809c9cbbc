/*
 * Draws one of the player's upgradable cities and offers to build it up. The decision carries a
 * position in config.Cells in its CellId, not the id of a cell.
 */
namespace Mercavia;

/// <summary>One of the player's cities is drawn, and he may build it up by a level.</summary>
public sealed class UpgradeRandomCityCommand(IBoardManager board) : TurnCommand(board)
{
    [Card(CardType.UpgradeRandomCity)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new UpgradeRandomCityCommand(play.Board));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        var config = new UpgradeRandomCityTurnConfig(BoardManager, player);
        if (config.Cells.Count == 0)
        {
            Events.InformCantUpgradeCityNoBuildings(player);
            Complete();
            return;
        }
        Ask(TurnType.UpgradeRandomCity, config, decision =>
        {
            // Must come before the draw, or a refusal would be replaced by a new number or used as
            // an index.
            if (decision.CellId == -1)
            {
                Complete();
                return;
            }
            var chance = BoardManager.Chance;
            // With a renewed chance, the shared draw replaces the position that was sent, which
            // then only shows that he accepted.
            var cell = config.Cells[chance.IsRenewed ? chance.Common.Next(0, config.Cells.Count) : decision.CellId];
            Log.Info($"cell number {cell.Id} was drawn");
            Run(new BuyCityTurnCommand(BoardManager, cell) { MaxLevel = cell.Building!.Level + 1 }, Complete);
        });
    }
}
