namespace Mercavia;

/// <summary>Bots pick the cell that earns most, whether it is to be hit, saved or given away.</summary>
public abstract class BotCellStrategySelector<TConfig, TDecision>(StrategySeat seat) : BotStrategySelector<TConfig, TDecision>(seat)
    where TConfig : CellTurnConfig<TDecision>
    where TDecision : class, ITurnDecision, ICelledTurnDecision
{
    protected override TDecision Decide(TConfig config) =>
        config.Pick(CellSelector.GetCellWithMaxValue(config.Cells, cell => cell.GetCurrentRent())?.Id ?? -1);
}
