namespace Mercavia;

/// <summary>Whatever kind of windows it keeps.</summary>
public interface IUIManager
{
    /// <summary>All but what the player has to read first.</summary>
    void CloseAllWindows(WindowResult result = WindowResult.Undefined);
}

/// <summary>
/// Opens and closes one family of windows by their ids: the menus' for the whole run, or a match's. A caller learns the outcome from
/// the window that its request gave: <c>ShowWindow(id)?.OnAfterClosed(result => …)</c>.
/// </summary>
public interface IUIManager<TWindow> : IUIManager
    where TWindow : struct, Enum
{
    /// <summary>A window begins to close. It still counts as open.</summary>
    event Action<IWindow<TWindow>, WindowResult>? BeforeWindowClosed;

    event Action<IWindow<TWindow>, WindowResult>? AfterWindowClosed;

    /// <summary>A window stands there, with all its controls, and begins to appear.</summary>
    event Action<IWindow<TWindow>>? WindowOpened;

    /// <summary>A control of any window was used.</summary>
    event Action<EventSource, string>? EventFromEventSource;

    IUIBinder UIBinder { get; }

    IReadOnlyCollection<IWindow<TWindow>> OpenedWindows { get; }

    /// <summary>
    /// Opens a window. Null when it is open already, when it is to be modal and another modal one is open, or when something closed it
    /// again before this call came back. A window that the game doesn't have answers as if it had been closed at once.
    /// </summary>
    IWindow<TWindow>? ShowWindow(TWindow id, params object?[] args);

    /// <summary>Opens a window, as the only modal one if it is to be. Being modal keeps out other modal windows, nothing else.</summary>
    IWindow<TWindow>? ShowModalWindow(TWindow id, bool isModal, params object?[] args);

    void CloseWindow(TWindow id, WindowResult result = WindowResult.Undefined);

    /// <summary>Leaves what the player has to read first.</summary>
    void CloseWindowsByCondition(Predicate<IWindow<TWindow>> condition, WindowResult result = WindowResult.Undefined);

    /// <summary>Lets Back close first a window that another one made by itself.</summary>
    void AddExternalWindow(IWindow<TWindow> window);

    /// <summary>What Back does; false when no window took it.</summary>
    bool EscapeTopWindow();

    void AllowEscapeTopWindow();

    /// <summary>Back is taken by others for a while.</summary>
    void DisallowEscapeTopWindow();

    /// <summary>Whether an id has a controller: some matches lack some windows.</summary>
    bool HasWindow(TWindow id);

    /// <summary>The controller of an id, open or not. One that the game lacks never opens.</summary>
    IWindow<TWindow> GetWindow(TWindow id);

    bool IsWindowOpened(TWindow id);

    /// <summary>Registers a controller. The first one of an id keeps it.</summary>
    void AddWindow(TWindow id, IWindow<TWindow> window);
}
