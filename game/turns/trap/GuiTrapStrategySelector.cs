using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player taps the cell on the board. Who picks none lays the trap on any.</summary>
[Strategy(TurnType.RogueTrap), Strategy(TurnType.CourtTrap)]
public sealed class GuiTrapStrategySelector(StrategySeat seat) : GuiCellStrategySelector<TrapTurnConfig, TrapTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(TrapTurnConfig config)
    {
        var (title, line) =
            Seat.TurnType == TurnType.CourtTrap
                ? (LocalesTypes.Cards_CourtTrap_Header, LocalesTypes.Cards_CourtTrap_Description)
                : (LocalesTypes.Cards_RogueTrap_Header, LocalesTypes.Cards_RogueTrap_Description);
        var task = new CellSelectorInitData.LineInfo(Seat.View.GetText(line));
        // Whom the place holds reads that first.
        var data =
            Seat.Player.RemainingTurnsArrested > 0
                ? CellSelectorInitData.Positive(
                    config.CellIds,
                    true,
                    Seat.View.GetText(LocalesTypes.Prison_Header),
                    new CellSelectorInitData.LineInfo("prison_txt_feedback_later_fantasy"),
                    task
                )
                : CellSelectorInitData.Positive(config.CellIds, true, Seat.View.GetText(title), task);
        return data with
        {
            Art = Seat.PictureOf(Seat.TurnType == TurnType.CourtTrap ? CardType.CourtSession : CardType.RogueTrap),
            CancelPicks = true,
        };
    }

    protected override TrapTurnDecision Decide(TrapTurnConfig config, int cellId) =>
        config.Pick(cellId == -1 ? config.CellIds.GetRandom() : cellId);
}
