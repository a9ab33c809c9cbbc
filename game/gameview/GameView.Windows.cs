namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Key of the sound while a player's time runs out.</summary>
    const string Timer = "timer";

    IForceStrategySelector? _strategySelector;

    /// <summary>Opens a window when everything before it has been shown; the match must have it. No two information windows stay open.</summary>
    public IWindow<LogicAtomWindowGameplay> ShowWindow(LogicAtomWindowGameplay id, params object?[] arguments)
    {
        var window = UIManager.GetWindow(id);
        Timeline.Add(() => _activeWindow.ShowWindow(id, arguments));
        return window;
    }

    public ITurnWindow ShowWindowForPlayerTurn(LogicAtomWindowGameplay id, IForceStrategySelector selector, params object?[] arguments)
    {
        var window = ShowWindowForPlayerTurnWithoutCallback(id, selector, arguments);
        window.Closed += _ => ForceEndTurnAction();
        return window;
    }

    public ITurnWindow ShowWindowForPlayerTurnWithoutCallback(LogicAtomWindowGameplay id, IForceStrategySelector selector, params object?[] arguments)
    {
        _strategySelector = selector;
        return (ITurnWindow)ShowWindow(id, arguments);
    }

    public void ForceEndTurnAction()
    {
        StopPlayFx(Timer);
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
