using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player taps the cell on the board. Who picks none lays the trap on any.</summary>
[Strategy(TurnType.RogueTrap), Strategy(TurnType.CourtTrap)]
public sealed class GuiTrapStrategySelector(StrategySeat seat) : GuiCellStrategySelector<TrapTurnConfig, TrapTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(TrapTurnConfig config)
    {
        var (card, title, line) =
            Seat.TurnType == TurnType.CourtTrap
                ? (CardType.CourtSession, LocalesTypes.Cards_CourtTrap_Header, LocalesTypes.Cards_CourtTrap_Description)
                : (CardType.RogueTrap, LocalesTypes.Cards_RogueTrap_Header, LocalesTypes.Cards_RogueTrap_Description);
        List<CellSelectorInitData.LineInfo> lines = [new(Seat.View.GetText(line))];
        if (Seat.TurnType == TurnType.CourtTrap)
            lines.Add(
                new("trap_txt_share", MathF.Round(100 * CourtTrap.ShareOn(Seat.Board.Map.GetCellById(config.CellIds[0])!, Seat.Player)))
            );
        var art = Seat.PictureOf(card);
        // It's the place that holds him which lets him lay the trap.
        if (Seat.Player.RemainingTurnsArrested > 0)
        {
            art = Seat.PictureOf(Seat.Board.Map.GetCellById(Seat.Player.CurrentCellId)!.CellData.CellType);
            title = LocalesTypes.Prison_Header;
            // The number that he reads again when his next turn begins.
            lines.Add(new("island_txt_moves_remaining", Seat.Player.RemainingTurnsArrested - 1));
        }
        return CellSelectorInitData.Positive(config.CellIds, true, Seat.View.GetText(title), [.. lines]) with
        {
            Art = art,
            CancelPicks = true,
        };
    }
}
