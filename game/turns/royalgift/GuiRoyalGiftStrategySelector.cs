/*
 * Describes the choice of the cell to give away, while the base opens the window, waits for the
 * tap and answers. As CancelPicks is set, closing without a tap, also when time runs out, answers
 * with a random one of config.CellIds instead of -1.
 */
namespace Mercavia;

/// <summary>The player taps the cell on the board. Who picks none gives any.</summary>
[Strategy(TurnType.RoyaleGift)]
public sealed class GuiRoyalGiftStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<RoyalGiftTurnConfig, RoyalGiftTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(RoyalGiftTurnConfig config) =>
        CellSelectorInitData.Negative(
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Cards_RoyalGift_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_RoyalGift_Description))
        ) with
        {
            Art = Seat.PictureOf(CardType.RoyalGift),
            CancelPicks = true,
        };
}
