namespace Mercavia;

/// <summary>The window only shows what was drawn.</summary>
[Strategy(TurnType.StartCell)]
public sealed class GuiStartCellStrategySelector(StrategySeat seat) : GuiStrategySelector<StartCellTurnConfig, StartCellTurnDecision>(seat)
{
    protected override void Ask(StartCellTurnConfig config)
    {
        var drawn = config.Draw();
        Open(LogicAtomWindowGameplay.WndStartCellEffectAcsept, _ => Answer(drawn), drawn.RandomChoice, config.Cell.CellData.CellSkin);
    }
}
