namespace Mercavia;

/// <summary>The window leaves its buy button to its selector, which closes it. Any other way out declines.</summary>
[Strategy(TurnType.Repurchase)]
public sealed class GuiRepurchaseStrategySelector(StrategySeat seat)
    : GuiStrategySelector<RepurchaseTurnConfig, RepurchaseTurnDecision>(seat)
{
    protected override void Ask(RepurchaseTurnConfig config)
    {
        bool isConfirmed = false;
        var windows = Seat.Board.Context.Get<IUIManager<LogicAtomWindowGameplay>>()!;
        windows.EventFromEventSource += OnEvent;
        var window = Open(
            LogicAtomWindowGameplay.WndBuyout,
            _ => Answer(new RepurchaseTurnDecision(isConfirmed, config.Timestamp)),
            config
        );
        window.Closed += _ => windows.EventFromEventSource -= OnEvent;

        void OnEvent(EventSource control, string id)
        {
            if (control != EventSource.WndBuyoutBuyBtn)
                return;
            isConfirmed = true;
            Window?.Close(WindowResult.Undefined);
        }
    }
}
