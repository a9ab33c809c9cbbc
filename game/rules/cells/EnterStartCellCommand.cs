/*
 * Settles a landing on the start by asking for one effect and acting on the answer. The turn ends
 * at once where the cell's after-turn commands are disabled, and otherwise when the chosen upgrade
 * has run. An extra throw goes on to ThrowDice instead of EndTurn.
 */
namespace Mercavia;

/// <summary>A move ended on the start, which brings the player an upgrade or another throw.</summary>
[OnCell(CellCommand.StartCellAfter)]
public sealed class EnterStartCellCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        if (cell.CellData.DisableAfterTurnCommands)
        {
            EndTurn();
            return;
        }
        var player = CurrentActivePlayer;
        var config = new StartCellTurnConfig(BoardManager, player, cell);
        // Once the service draws for this match, the effect comes from the shared Common stream,
        // so all clients must reach this draw in the same order.
        if (BoardManager.Chance.IsRenewed)
            config.Drawn = config.Effects[BoardManager.Chance.Common.Next(0, config.Effects.Count)];
        Ask(TurnType.StartCell, config, decision =>
        {
            var effect = (StartCellEffectType)decision.RandomChoice;
            Events.InformStartCellEffect(player, cell, effect);
            switch (effect)
            {
                case StartCellEffectType.UpgradeRandomCity:
                    Run(new UpgradeRandomCityCommand(BoardManager), EndTurn);
                    break;
                case StartCellEffectType.UpgradeChosenCity:
                    Run(new UpgradeCityTurnCommand(BoardManager), EndTurn);
                    break;
                case StartCellEffectType.ThrowDiceExtra:
                    player.RollsAllowed++;
                    Events.InformStartCellExtraDiceThrow(player);
                    ThrowDice();
                    break;
            }
        });
    }
}
