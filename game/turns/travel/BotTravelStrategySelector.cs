/*
 * Decides for a bot whether a paid flight is worth it, and where to. Decide compares the bot's
 * money with the fare and lets Rate score each cell on offer; the best score wins.
 */
namespace Mercavia;

/// <summary>Bots with money to spare fly where they can build for the highest rent, counting what they earn on the way.</summary>
[Strategy(TurnType.Travel)]
public sealed class BotTravelStrategySelector(StrategySeat seat) : BotStrategySelector<TravelTurnConfig, TravelTurnDecision>(seat)
{
    protected override TravelTurnDecision Decide(TravelTurnConfig config)
    {
        // The bot must own more than three times the fare: at 100, 300 isn't enough but 301 is. 3L
        // keeps the product from overflowing uint.
        var cell =
            Seat.Player.PlayerInventory.Money > 3L * config.Price
                ? CellSelector.GetCellWithMaxValue(config.Cells, cell => Rate(cell, config.Price))
                : null;
        // No cell becomes -1, which the command takes as staying and throwing the dice.
        return config.Pick(cell?.Id ?? -1);
    }

    /// <summary>
    /// Twice the rent of the highest level within reach, or just the net gain of the flight, which
    /// can be negative, when no level is. The building can't be null, as TravelTurnConfig offers
    /// only cells that have one.
    /// </summary>
    double Rate(Cell cell, uint price)
    {
        var player = Seat.Player;
        var path = Seat.Board.Map.PathFinder.GetPath(player.CurrentCellId, cell.Id) ?? [];
        int starts = path.Count(CellsUtils.IsStartCell);
        long gain = (long)starts * Seat.Rules.PlayersLapMoney - price;
        var building = cell.Building!;
        // With a MaxLevel of 5, the bot aims for 3 in a first round without passing a start, for 5
        // from level 4, and otherwise for 4.
        int top =
            player.IsFirstRound && starts == 0 ? building.MaxLevel - 2
            : building.Level + 1 == building.MaxLevel ? building.MaxLevel
            : building.MaxLevel - 1;
        // Goes down from the top, so the first level that can be paid is the highest.
        for (int level = top; level > building.Level; level--)
            if (player.PlayerInventory.Money + gain >= building.GetPriceToUpgrade(level))
                return 2 * building.GetRent(level);
        return gain;
    }
}
