namespace Mercavia;

/// <summary>What has come while the player sits at a table. It doesn't cover the board: he is told of it when he's back in the menu.</summary>
sealed class LateArrivals
{
    readonly Queue<Func<IWindow<LogicAtomWindowLobby>?>> _waiting = new();

    public void Add(Func<IWindow<LogicAtomWindowLobby>?> show) => _waiting.Enqueue(show);

    /// <summary>Opens the next one. Null when there is none any more.</summary>
    public IWindow<LogicAtomWindowLobby>? ShowNext()
    {
        while (_waiting.TryDequeue(out var show))
            if (show() is { } window)
                return window;
        return null;
    }
}

/// <summary>Shows it, one after another.</summary>
[Greeting(Greeting.LateArrivals)]
sealed class ShowLateArrivalsCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        if (World.Item(static _ => new LateArrivals()).ShowNext() is { } window)
            window.OnAfterClosed(_ => OnExecute(args));
        else
            Complete();
    }
}
