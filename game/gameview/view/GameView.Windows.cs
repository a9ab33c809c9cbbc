using Mercavia.Engine;

namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds in which an answered window is gone by itself.</summary>
    const float ClosingTime = 1;

    IForceStrategySelector? _strategySelector;

    /// <summary>In which somebody here decides, or did so last.</summary>
    QueuedWindow? _turnWindow;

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
        window.Closed += _ =>
        {
            // The next one's time may run already.
            if (window == _turnWindow)
                EndTurnAction();
        };
        return window;
    }

    /// <summary>Others may have answered for a player who took too long: then nobody waits for his window any more.</summary>
    void EndAnsweredWindow()
    {
        if (_turnWindow is not { IsOver: false } last)
            return;
        World
            .Tweens.Sequence(_gameViewObject)
            .Rest(ClosingTime)
            .Call(() =>
            {
                if (last.IsOver)
                    return;
                last.Close(WindowResult.Quit);
                if (last == _turnWindow)
                    Board.CellsSelectorController.ResetStrategy();
            });
    }

    public ITurnWindow ShowWindowForPlayerTurnWithoutCallback(
        LogicAtomWindowGameplay id,
        IForceStrategySelector selector,
        params object?[] arguments
    )
    {
        _strategySelector = selector;
        var opening = _turnWindow = new QueuedWindow(World, UIManager.GetWindow(id));
        // The offer to throw again belongs to the dice that lie there.
        if (id != LogicAtomWindowGameplay.WndThrowAgain)
            Stage.Await(Pace.WindowOut);
        Timeline.Add(() =>
            opening.Open(() =>
            {
                var window = _activeWindowManager.ShowWindow(id, arguments);
                (window?.Visibility as BaseView)?.Object.GetOrAdd<Surprise>();
                return window;
            })
        );
        return opening;
    }

    public void ForceEndTurnAction() => EndTurnAction();

    public void AskToEndWithoutWinner(Action end) => LobbyUIManager.Tell(UIClaimVictoryController.CupOffer, answer =>
        {
            if (answer == WindowResult.Yes)
                end();
        });

    public void Welcome(string changes)
    {
        if (Hud is not { } hud || Board.PlayersHolder.SelfPlayer is not { } self)
            return;
        hud.Tell(self, Localization.GetTranslation("feedback_txt_player_return_welcome"));
        if (changes.Length > 0)
            hud.Tell(self, Localization.GetTranslation("feedback_txt_player_return_changes", changes));
        // He was ruined while he was away.
        if (MayLeave(self))
            OfferToLeave();
    }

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
        Stage.Await();
        HideBubble();
        Show(request);
        // With a breath between this and the next.
        Timeline.AddDelay(duration * 1.2);
    }
}
