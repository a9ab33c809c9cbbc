/*
 * Describes the choice of the building to hit, while the base opens the window, waits for the tap
 * and answers. As CancelPicks is set, a window closed without a tap, by the player or by his time
 * running out, hits a random one of config.CellIds.
 */
namespace Mercavia;

/// <summary>The player taps the building on the board. Who picks none hits any.</summary>
[Strategy(TurnType.Sabotage)]
public sealed class GuiSabotageStrategySelector(StrategySeat seat) : GuiCellStrategySelector<SabotageTurnConfig, SabotageTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(SabotageTurnConfig config) =>
        CellSelectorInitData.Positive(
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Cards_Sabotage_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_Sabotage_Description))
        ) with
        {
            Art = Seat.PictureOf(CardType.Sabotage),
            CancelPicks = true,
        };
}
