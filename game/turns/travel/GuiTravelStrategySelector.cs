/*
 * Describes the choice of a destination to the board's cell selector: the cells from the config, a
 * title, two lines of text and a picture.
 */
namespace Mercavia;

/// <summary>The player taps his destination on the board, or stays and throws the dice.</summary>
[Strategy(TurnType.Travel)]
public sealed class GuiTravelStrategySelector(StrategySeat seat) : GuiCellStrategySelector<TravelTurnConfig, TravelTurnDecision>(seat)
{
    /// <summary>
    /// The first line depends on whether the flight uses up a throw. The second names the fare, or
    /// says that it's free when the price is zero.
    /// </summary>
    protected override CellSelectorInitData GetInitData(TravelTurnConfig config) =>
        CellSelectorInitData.Positive(
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Travel_Header),
            new CellSelectorInitData.LineInfo(
                config.UsesThrow ? (LocaleKey)"travel_txt_selectcity_for_throw" : Seat.View.GetText(LocalesTypes.Travel_Line1)
            ),
            config.Price == 0
                ? new CellSelectorInitData.LineInfo("tournament_txt_free")
                : new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Travel_Line2), config.Price)
        ) with
        {
            Art = Seat.PictureOf(CellType.Travel),
        };
}
