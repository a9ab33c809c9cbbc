namespace Mercavia;

/// <summary>The player taps the cell on the board, or lets all opponents keep theirs.</summary>
[Strategy(TurnType.ForceSell)]
public sealed class GuiForceSellStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<ForceSellTurnConfig, ForceSellTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(ForceSellTurnConfig config) =>
        CellSelectorInitData.Negative(
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Cards_ForceSell_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_ForceSell_Description))
        ) with
        {
            Art = Seat.PictureOf(CardType.ForcedSale),
        };
}
