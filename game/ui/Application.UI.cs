/*
 * Registers the services of the interface in the context as factories; the lobby's window manager
 * is held by a captured variable instead of AddSingle.
 */
using System.Reflection;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeUIRoot() => Context.AddSingle<IUIRoot>(() => Mercavia.UIRoot.Open(Context));

    partial void InitializeScreenManager() => Context.AddSingle<IScreenManager>(() => new ScreenManager(Context));

    partial void InitializeWindowAggregator() => Context.AddSingle<IWindowAggregator>(() => new WindowAggregator());

    partial void InitializeLobbyUIManager()
    {
        // Assigned before AddWindows runs, so a request nested in that call gets the same, still
        // half-filled manager instead of starting another.
        UIManager<LogicAtomWindowLobby>? manager = null;
        Context.Add<IUIManager<LogicAtomWindowLobby>>(() =>
        {
            if (manager != null)
                return manager;
            // Controllers may ask for it while they are made.
            manager = new UIManager<LogicAtomWindowLobby>(World);
            manager.AddWindows(Context, Assembly.GetExecutingAssembly());
            _ = new LoobyWindowListener(Context, manager);
            return manager;
        });
    }
}
