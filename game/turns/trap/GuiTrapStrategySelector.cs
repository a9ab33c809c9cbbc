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
        return CellSelectorInitData.Positive(
            config.CellIds,
            true,
            Seat.View.GetText(title),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(line))
        ) with
        {
            Art = Emoji.MouseTrap,
            CancelPicks = true,
        };
    }

    protected override TrapTurnDecision Decide(TrapTurnConfig config, int cellId) =>
        config.Pick(cellId == -1 ? config.CellIds.GetRandom() : cellId);
}
