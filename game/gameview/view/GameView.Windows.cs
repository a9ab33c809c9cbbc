using Mercavia.Engine;

namespace Mercavia;

public sealed partial class GameView
{
    IForceStrategySelector? _strategySelector;

    public IWindow<LogicAtomWindowGameplay> Show(IWindowRequest<LogicAtomWindowGameplay> request)
    {
        Timeline.Add(() =>
        {
            if (Timeline.GetCurrentTime() < _endTime)
                _activeWindowManager.ShowWindow(request.Window, request);
        });
        return UIManager.GetWindow(request.Window);
    }

    public ITurnWindow ShowWindowForPlayerTurn(LogicAtomWindowGameplay id, IForceStrategySelector selector, params object?[] arguments)
    {
        var window = ShowWindowForPlayerTurnWithoutCallback(id, selector, arguments);
        window.Closed += _ => EndTurnAction();
        return window;
    }

    public ITurnWindow ShowWindowForPlayerTurnWithoutCallback(
        LogicAtomWindowGameplay id,
        IForceStrategySelector selector,
        params object?[] arguments
    )
    {
        _strategySelector = selector;
        var opening = new QueuedWindow(World, UIManager.GetWindow(id));
        Timeline.Add(() => opening.Open(() => _activeWindowManager.ShowWindow(id, arguments)));
        return opening;
    }

    public void ForceEndTurnAction() => EndTurnAction();

    public void AskToEndWithoutWinner(Action end) => LobbyUIManager.Tell(UIClaimVictoryController.CupOffer, answer =>
        {
            if (answer == WindowResult.Yes)
                end();
        });

    public void TellThatNoGadgetsAreLeft() =>
        LobbyUIManager.Tell(Emoji.MagicWand, Locales.GameUI.LobbyTxtPanelBonuses, Locales.GameCommon.TableDlgBonusEnd);

    void EndTurnAction()
    {
        StopPlayFx(Sounds.Timer);
        TurnTimer.Stop();
    }

    /// <summary>Opens a window that closes by itself, and lets what follows wait for it.</summary>
    /// <param name="duration">Seconds that the window stays.</param>
    void ShowForAWhile(IWindowRequest<LogicAtomWindowGameplay> request, float duration)
    {
        if (!UIManager.HasWindow(request.Window))
            return;
        Show(request);
        // With a breath between this and the next.
        Timeline.AddDelay(duration * 1.2);
    }
}
