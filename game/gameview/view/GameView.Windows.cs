namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Key of the sound while a player's time runs out.</summary>
    const string TIMER = "timer";

    IForceStrategySelector? _strategySelector;

    public IWindow<LogicAtomWindowGameplay> ShowWindow(LogicAtomWindowGameplay window, params object?[] args)
    {
        var controller = UIManager.GetWindow(window);
        Timeline.Add(() =>
        {
            if (Timeline.GetCurrentTime() < _endTime)
                _activeWindowManager.ShowWindow(window, args);
        });
        return controller;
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

    public void AskToEndWithoutWinner(Action end)
    {
        var dialog = new DialogData()
            .WithDescription("finish_dlg_game_bots")
            .WithButton("finish_dlg_game_bots_btn_win", ButtonCommands.Confirm)
            .WithButton("finish_dlg_game_bots_btn_continue", ButtonCommands.Close);
        LobbyUIManager
            .ShowWindow(LogicAtomWindowLobby.WndModalDialog, dialog)
            ?.OnAfterClosed(answer =>
            {
                if (answer == WindowResult.Yes)
                    end();
            });
    }

    public void TellThatNoGadgetsAreLeft() =>
        LobbyUIManager.ShowWindow(
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData().WithDescription("table_dlg_bonus_end").WithButton("gui_btn_ok", ButtonCommands.Close)
        );

    void EndTurnAction()
    {
        StopPlayFx(TIMER);
        TurnTimer.Stop();
    }

    /// <summary>Opens a window that closes by itself, and lets what follows wait for it.</summary>
    /// <param name="duration">Seconds that the window stays.</param>
    void ShowForAWhile(LogicAtomWindowGameplay id, float duration, params object?[] arguments)
    {
        if (!UIManager.HasWindow(id))
            return;
        ShowWindow(id, arguments);
        // With a breath between this and the next.
        Timeline.AddDelay(duration * 1.2);
    }
}
