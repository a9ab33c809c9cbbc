/*
 * Draws the effect, shows it in a window and answers with it however that closes, unless by Quit.
 */
namespace Mercavia;

/// <summary>The window only shows what was drawn.</summary>
[Strategy(TurnType.StartCell)]
public sealed class GuiStartCellStrategySelector(StrategySeat seat) : GuiStrategySelector<StartCellTurnConfig, StartCellTurnDecision>(seat)
{
    protected override void Ask(StartCellTurnConfig config)
    {
        // Drawn once and kept: where Drawn is null, a second call could give another effect than
        // the window shows.
        var drawn = config.Draw();
        var gift = new StartCellGift((StartCellEffectType)drawn.RandomChoice, config.Cell.CellData.CellSkin);
        Open(gift.Window, _ => Answer(drawn), gift);
    }
}
