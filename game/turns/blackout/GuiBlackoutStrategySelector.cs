namespace Mercavia;

/// <summary>The player taps the building on the board, or spares them all.</summary>
[Strategy(TurnType.Blackout)]
public sealed class GuiBlackoutStrategySelector(StrategySeat seat) : GuiCellStrategySelector<BlackoutTurnConfig, BlackoutTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(BlackoutTurnConfig config) =>
        new(
            CellSelectorType.Positive,
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Cards_Blackout_Header),
            new CellSelectorLine(Seat.View.GetText(LocalesTypes.Cards_Blackout_Description), Seat.Board.Prices.BlackOutMoves)
        );

    protected override BlackoutTurnDecision Decide(BlackoutTurnConfig config, int cellId) => config.Pick(cellId);
}
