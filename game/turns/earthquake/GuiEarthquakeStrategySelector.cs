/*
 * Builds what the board shows while a player chooses the earthquake's target: the cells that the
 * config lets through, the card's texts and its picture.
 */
namespace Mercavia;

/// <summary>The player taps the building on the board, or spares them all.</summary>
[Strategy(TurnType.Earthquake)]
public sealed class GuiEarthquakeStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<EarthquakeTurnConfig, EarthquakeTurnDecision>(seat)
{
    /// <summary>
    /// The `with` leaves what Positive returned as it was and yields a copy that differs in Art
    /// alone.
    /// </summary>
    protected override CellSelectorInitData GetInitData(EarthquakeTurnConfig config) =>
        CellSelectorInitData.Positive(
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Cards_Earthquake_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_Earthquake_Description))
        ) with
        {
            Art = Seat.PictureOf(CardType.Earthquake),
        };
}
