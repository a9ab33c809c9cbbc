/*
 * Fills the window in which a city is picked for a tournament, with the price, the next multiplier
 * and a preview of the rent for a given cell. The multiplier line and the preview both use the
 * bonus of this turn, so they agree.
 */
namespace Mercavia;

/// <summary>The player taps the city on the board, or goes without.</summary>
[Strategy(TurnType.Tournament)]
public sealed class GuiTournamentStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<TournamentTurnConfig, TournamentTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(TournamentTurnConfig config)
    {
        var tournaments = Seat.Board.TournamentController;
        // At the limit only this line changes; the same cities are still offered.
        var first = tournaments.CanBeIncreased ? LocalesTypes.Tournament_Line1 : LocalesTypes.Tournament_Reached_Max_Multiplier;
        // Invariant formatting keeps the decimal point in every language, with two decimals at
        // most: 1.5 gives ×1.5 and 2 gives ×2.
        string multiplier = FormattableString.Invariant($"×{tournaments.GetNextMultiplier(config.Bonus):0.##}");
        return CellSelectorInitData.Positive(
            config.CellIds,
            doShowCancelButton: true,
            Seat.View.GetText(LocalesTypes.Tournament_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(first)),
            config.Price == 0
                ? new CellSelectorInitData.LineInfo("tournament_txt_free")
                : new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Tournament_Line2), config.Price),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Tournament_Line3), multiplier)
        ) with
        {
            Art = Seat.PictureOf(CellType.Tournament),
            Outcome = id => GetOutcome(Seat.Board.Map.GetCellById(id)!, tournaments, config.Bonus),
        };
    }

    /// <summary>"38K → 76K"</summary>
    static string GetOutcome(Cell cell, GameTournamentController tournaments, float bonus)
    {
        var (now, then) = (cell.GetCurrentRent(), cell.GetRentWith(CellMultiplier.Tournament, tournaments.GetNextMultiplier(bonus)));
        // A city that earns no rent now gets an empty text instead of a preview that starts at
        // zero.
        return now > 0 ? $"{Formatter.MoneyToShortString(now)} → {Formatter.MoneyToShortString(then)}" : "";
    }
}
