namespace Mercavia;

/// <summary>The player taps the city on the board, or goes without.</summary>
[Strategy(TurnType.Tournament)]
public sealed class GuiTournamentStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<TournamentTurnConfig, TournamentTurnDecision>(seat)
{
    public bool ShowCancelButton { get; init; } = true;

    protected override CellSelectorInitData GetInitData(TournamentTurnConfig config)
    {
        var tournaments = Seat.Board.TournamentController;
        var first = tournaments.CanBeIncreased ? LocalesTypes.Tournament_Line1 : LocalesTypes.Tournament_Reached_Max_Multiplier;
        string multiplier = FormattableString.Invariant($"x{tournaments.CurrentMultiplier + config.Bonus:0.##}");
        return CellSelectorInitData.Positive(
            config.CellIds,
            ShowCancelButton,
            Seat.View.GetText(LocalesTypes.Tournament_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(first)),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Tournament_Line2), config.Price),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Tournament_Line3), multiplier)
        );
    }

    protected override TournamentTurnDecision Decide(TournamentTurnConfig config, int cellId) => config.Pick(cellId);
}
