namespace Mercavia;

/// <summary>Base of the selectors that open a window and wait for its player.</summary>
public abstract class GuiStrategySelector<TConfig, TDecision>(StrategySeat seat) : IStrategySelector, IForceStrategySelector
    where TConfig : TurnConfigBase<TDecision>
    where TDecision : class, ITurnDecision
{
    Action<ITurnDecision, bool>? _onSelected;

    protected StrategySeat Seat { get; } = seat;

    /// <summary>Null while none is open.</summary>
    protected ITurnWindow? Window { get; private set; }

    /// <summary>Opens the window. Whatever it does must end in <see cref="Answer"/>, except when it closes with Quit.</summary>
    protected abstract void Ask(TConfig config);

    public void SelectStrategy(TurnConfigBase config, Action<ITurnDecision, bool> onSelected)
    {
        _onSelected = onSelected;
        Ask((TConfig)config);
    }

    /// <summary>The player's time is over. Closes the window, which then gives its default answer.</summary>
    public virtual void ForceStrategy(Player player) => Window?.Close(WindowResult.Undefined);

    /// <param name="onClosed">Not called when the match is left.</param>
    protected ITurnWindow Open(LogicAtomWindowGameplay id, Action<WindowResult> onClosed, params object?[] arguments) =>
        Watch(Seat.View.ShowWindowForPlayerTurn(id, this, arguments), onClosed);

    /// <summary>Opens a window that another one of the same turn will follow: the player's time runs on.</summary>
    protected ITurnWindow OpenFirst(LogicAtomWindowGameplay id, Action<WindowResult> onClosed, params object?[] arguments) =>
        Watch(Seat.View.ShowWindowForPlayerTurnWithoutCallback(id, this, arguments), onClosed);

    ITurnWindow Watch(ITurnWindow window, Action<WindowResult> onClosed)
    {
        Window = window;
        window.Closed += result =>
        {
            if (Window == window)
                Window = null;
            if (result != WindowResult.Quit)
                onClosed(result);
        };
        return window;
    }

    /// <summary>The first answer counts.</summary>
    protected void Answer(TDecision decision, bool forced = false)
    {
        var answer = _onSelected;
        _onSelected = null;
        answer?.Invoke(decision, forced);
    }
}
