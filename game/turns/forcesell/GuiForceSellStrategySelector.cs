namespace Mercavia;

/// <summary>The player taps the cell on the board, or lets all opponents keep theirs.</summary>
[Strategy(TurnType.ForceSell)]
public sealed class GuiForceSellStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<ForceSellTurnConfig, ForceSellTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(ForceSellTurnConfig config) =>
        new(
            CellSelectorType.Negative,
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Cards_ForceSell_Header),
            new CellSelectorLine(Seat.View.GetText(LocalesTypes.Cards_ForceSell_Description))
        );

    protected override ForceSellTurnDecision Decide(ForceSellTurnConfig config, int cellId) => config.Pick(cellId);
}
