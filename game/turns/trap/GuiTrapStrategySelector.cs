namespace Mercavia;

/// <summary>The player taps the cell on the board. A trap that he won't lay falls somewhere by chance.</summary>
[Strategy(TurnType.RogueTrap), Strategy(TurnType.CourtTrap)]
public sealed class GuiTrapStrategySelector(StrategySeat seat) : GuiCellStrategySelector<TrapTurnConfig, TrapTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(TrapTurnConfig config)
    {
        var (title, line) =
            Seat.TurnType == TurnType.CourtTrap
                ? (LocalesTypes.Cards_CourtTrap_Header, LocalesTypes.Cards_CourtTrap_Description)
                : (LocalesTypes.Cards_RogueTrap_Header, LocalesTypes.Cards_RogueTrap_Description);
        return new(
            CellSelectorType.Positive,
            [.. config.Cells.Select(cell => cell.Id)],
            true,
            Seat.View.GetText(title),
            new CellSelectorLine(Seat.View.GetText(line))
        );
    }

    protected override TrapTurnDecision Decide(TrapTurnConfig config, int cellId) =>
        new(true, cellId >= 0 ? cellId : config.Cells[Seat.Random.Next(config.Cells.Count)].Id, config.Timestamp);
}
