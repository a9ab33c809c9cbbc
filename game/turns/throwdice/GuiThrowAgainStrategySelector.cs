namespace Mercavia;

/// <summary>The window tells which booster throws the dice again; null for none.</summary>
[Strategy(TurnType.ThrowAgain)]
public sealed class GuiThrowAgainStrategySelector(StrategySeat seat)
    : GuiStrategySelector<ThrowAgainTurnConfig, ThrowDiceTurnDecision>(seat)
{
    protected override void Ask(ThrowAgainTurnConfig config)
    {
        Action<AppliedGadget?, bool> onDone = (gadget, forced) =>
            Answer(new ThrowDiceTurnDecision(gadget == null ? [] : [gadget], config.Timestamp), forced);
        void OnClosed(WindowResult result)
        {
            // With Yes the window answers itself.
            if (result != WindowResult.Yes)
                onDone(null, false);
        }
        Open(LogicAtomWindowGameplay.WndThrowAgain, OnClosed, config, onDone);
    }
}
