/*
 * Describes the choice of the building to protect, while the base opens the window, waits for the
 * tap and answers. As CancelPicks is set, a window closed without a tap, by the player or by his
 * time running out, shields a random one of config.CellIds.
 */
namespace Mercavia;

/// <summary>The player taps the building on the board. Who picks none shields any.</summary>
[Strategy(TurnType.Shield)]
public sealed class GuiShieldStrategySelector(StrategySeat seat) : GuiCellStrategySelector<ShieldTurnConfig, ShieldTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(ShieldTurnConfig config) =>
        CellSelectorInitData.Positive(
            config.CellIds,
            doShowCancelButton: true,
            Seat.View.GetText(LocalesTypes.Cards_Shield_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_Shield_Description))
        ) with
        {
            Art = Seat.PictureOf(CardType.Shield),
            CancelPicks = true,
        };
}
