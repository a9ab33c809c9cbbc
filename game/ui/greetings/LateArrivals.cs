namespace Mercavia;

/// <summary>What has come while the player sits at a table. It doesn't cover the board: he is told of it when he's back in the menu.</summary>
sealed class LateArrivals
{
    readonly Queue<IWindowRequest<LogicAtomWindowLobby>> _waiting = new();

    /// <summary>Opens a window now, or, for who sits at a table, later. Null when it isn't open.</summary>
    public static IWindow<LogicAtomWindowLobby>? Show(Entity services, IWindowRequest<LogicAtomWindowLobby> request)
    {
        if (services.StartupManager is not { GamePlayManager: not null })
            return services.LobbyUIManager.Show(request);
        Of(services)._waiting.Enqueue(request);
        return null;
    }

    /// <summary>Opens the next one. Null when there is none any more.</summary>
    public static IWindow<LogicAtomWindowLobby>? ShowNext(Entity services)
    {
        while (Of(services)._waiting.TryDequeue(out var request))
            if (services.LobbyUIManager.Show(request) is { } window)
                return window;
        return null;
    }

    static LateArrivals Of(Entity services) => services.World.Item(static _ => new LateArrivals());
}

/// <summary>Shows it, one after another.</summary>
[Greeting(Greeting.LateArrivals)]
sealed class ShowLateArrivalsCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        if (LateArrivals.ShowNext(this) is { } window)
            window.OnAfterClosed(_ => OnExecute(args));
        else
            Complete();
    }
}
