/*
 * Fills the window in which a player picks the cell for a blackout, offering what
 * BlackoutTurnConfig lets through: owned cells outside his team.
 */
namespace Mercavia;

/// <summary>The player taps the building on the board, or spares them all.</summary>
[Strategy(TurnType.Blackout)]
public sealed class GuiBlackoutStrategySelector(StrategySeat seat) : GuiCellStrategySelector<BlackoutTurnConfig, BlackoutTurnDecision>(seat)
{
    /// <summary>
    /// The description carries the number of moves from the board's prices, and the picture is that
    /// of the card.
    /// </summary>
    protected override CellSelectorInitData GetInitData(BlackoutTurnConfig config) =>
        CellSelectorInitData.Positive(
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Cards_Blackout_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_Blackout_Description), Seat.Board.Prices.BlackOutMoves)
        ) with
        {
            Art = Seat.PictureOf(CardType.ElectricityOutage),
        };
}
