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
        List<CellSelectorInitData.LineInfo> task = [new(Seat.View.GetText(line))];
        if (Seat.TurnType == TurnType.CourtTrap)
            task.Add(
                new("trap_txt_share", MathF.Round(100 * CourtTrap.ShareOn(Seat.Board.Map.GetCellById(config.CellIds[0])!, Seat.Player)))
            );
        // Whom the place holds reads that first.
        return Seat.Player.RemainingTurnsArrested > 0
            ? Offer(
                Seat.PictureOf(Seat.Board.Map.GetCellById(Seat.Player.CurrentCellId)!.CellData.CellType),
                LocalesTypes.Prison_Header,
                // The number that he reads again when his next turn begins.
                [new("prison_txt_feedback_later_fantasy", Seat.Player.RemainingTurnsArrested - 1), .. task]
            )
            : Offer(Seat.PictureOf(card), title, [.. task]);

        CellSelectorInitData Offer(Picture art, LocalesTypes header, CellSelectorInitData.LineInfo[] lines) =>
            CellSelectorInitData.Positive(config.CellIds, true, Seat.View.GetText(header), lines) with
            {
                Art = art,
                CancelPicks = true,
            };
    }
}
