namespace Mercavia;

/// <summary>
/// Base of the windows in which a player decides. How one closes is its answer: <see cref="WindowResult.Yes"/> and its like say what was
/// chosen, anything else means that the player wants nothing, or that his time is over.
/// </summary>
public abstract class TurnWindow<TConfig>(IContext context) : UIWindowCommonController<LogicAtomWindowGameplay>(context)
    where TConfig : notnull
{
    /// <summary>What this opening is about.</summary>
    protected TConfig Turn { get; private set; } = default!;

    /// <param name="args">The config, and whatever else the selector passes.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        Turn = (TConfig)args[0]!;
        Open(binder, args[1..]);
    }

    /// <summary>Nobody gives up a city by chance: Back leads to the tile that declines, and only from there it does.</summary>
    public override void Escape()
    {
        if ((Visibility as UIWindowCommonView)?.CloseButton is { } decline && World.Selection.Current != decline.Object)
            World.Selection.Select(decline.Object);
        else
            base.Escape();
    }

    /// <summary>Nor by a click beside the window.</summary>
    protected sealed override void OnMissClicked() { }

    /// <summary>Makes the view and fills it.</summary>
    protected abstract void Open(IUIBinder binder, object?[] more);
}

/// <summary>
/// One whose answer is more than the way it closes. Call <see cref="Answer"/>; every other end of the window answers with
/// <see cref="NoAnswer"/>, except that nobody is answered when the match is left.
/// </summary>
public abstract class TurnWindow<TConfig, TAnswer>(IContext context) : TurnWindow<TConfig>(context)
    where TConfig : notnull
{
    Action<TAnswer, bool>? _onDone;

    protected abstract TAnswer NoAnswer { get; }

    /// <param name="args">The config, who waits for the answer and whether time made it, and whatever else the selector passes.</param>
    public sealed override void Initialize(IUIBinder binder, params object?[] args)
    {
        _onDone = (Action<TAnswer, bool>)args[1]!;
        base.Initialize(binder, [args[0], .. args[2..]]);
    }

    /// <summary>Closes the window with an answer.</summary>
    protected void Answer(TAnswer answer, bool isForced = false)
    {
        var done = TakeListener();
        Close(WindowResult.Yes);
        done?.Invoke(answer, isForced);
    }

    protected override void OnAfterWindowClosed(WindowResult result)
    {
        base.OnAfterWindowClosed(result);
        var done = TakeListener();
        if (result != WindowResult.Quit)
            done?.Invoke(NoAnswer, false);
    }

    Action<TAnswer, bool>? TakeListener()
    {
        var done = _onDone;
        _onDone = null;
        return done;
    }
}
