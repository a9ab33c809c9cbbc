namespace Mercavia;

/// <summary>Bots build where the next level is cheapest, if they can pay for it themselves and the rules let them build.</summary>
[Strategy(TurnType.UpgradeCity)]
public sealed class BotUpgradeCityStrategySelector(StrategySeat seat)
    : BotStrategySelector<UpgradeCityTurnConfig, UpgradeCityTurnDecision>(seat)
{
    protected override UpgradeCityTurnDecision Decide(UpgradeCityTurnConfig config)
    {
        var affordable = config.Cells.Where(cell => Seat.Rules.CanBotsBuild && config.Player.PlayerInventory.IsEnoughMoney(GetPrice(cell)));
        return config.Pick(CellSelector.GetCellWithMinValue(affordable, cell => GetPrice(cell))?.Id ?? -1);
    }

    static int GetPrice(Cell cell) => cell.Building!.GetPriceToUpgrade(cell.Building.Level + 1);
}
