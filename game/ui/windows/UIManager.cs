/*
 * Keeps one controller per window id and tracks which of them are open. AddWindow has to come
 * before ShowWindow, since an unregistered id gets only a MissingWindow. An opening is entered in
 * _open and counted before the controller's Initialize runs; when the controller closes, its event
 * leads to OnBeforeClosed, which takes it out again. Handlers may open and close windows in the
 * middle of this, so the count is checked before the code goes on.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <inheritdoc cref="IUIManager{TWindow}"/>
public sealed class UIManager<TWindow> : IUIManager<TWindow>
    where TWindow : struct, Enum
{
    readonly World _world;
    readonly Dictionary<TWindow, IWindow<TWindow>> _windows = new();
    readonly Dictionary<TWindow, IWindow<TWindow>> _open = new();
    readonly Stack<IWindow<TWindow>> _external = new();
    IWindow<TWindow>? _modalWindow;
    bool _isEscapeTopWindowAllowed = true;

    /// <summary>Counts the openings, so that a request knows whether the open window is still its own.</summary>
    readonly Dictionary<TWindow, int> _openings = new();

    public UIManager(World world)
    {
        _world = world;
        UIBinder = new UIBinder(world);
        UIBinder.EventFromEventSource += (kind, id) => EventFromEventSource.Raise(world, kind, id);
    }

    public event Action<IWindow<TWindow>, WindowResult>? BeforeWindowClosed;

    public event Action<IWindow<TWindow>, WindowResult>? AfterWindowClosed;

    public event Action<IWindow<TWindow>>? WindowOpened;

    public event Action<EventSource, string>? EventFromEventSource;

    public IUIBinder UIBinder { get; }

    public IReadOnlyCollection<IWindow<TWindow>> OpenedWindows => _open.Values;

    public void AddWindow(TWindow id, IWindow<TWindow> window)
    {
        _world.Log.Info($"Add window {id} contains: {_windows.ContainsKey(id)}");
        // The first controller for an id stays. A second one is dropped before the manager
        // subscribes to its events.
        if (!_windows.TryAdd(id, window))
            return;
        window.TypeWindow = id;
        window.BeforeWindowClosed += OnBeforeClosed;
        window.AfterWindowClosed += OnAfterClosed;
    }

    public bool HasWindow(TWindow id) => _windows.ContainsKey(id);

    public IWindow<TWindow> GetWindow(TWindow id) =>
        _windows.GetValueOrDefault(id) ?? new MissingWindow<TWindow>(_world) { TypeWindow = id };

    public bool IsWindowOpened(TWindow id) => _open.ContainsKey(id);

    public IWindow<TWindow>? ShowWindow(TWindow id, params object?[] args) => ShowModalWindow(id, isModal: false, args);

    /// <summary>
    /// Null means that the id is open with a live view, that another modal window bars this one, or
    /// that the opening ended before the method returned. An unregistered id gives a MissingWindow
    /// instead.
    /// </summary>
    public IWindow<TWindow>? ShowModalWindow(TWindow id, bool isModal, params object?[] args)
    {
        var window = GetWindow(id);
        if (!HasWindow(id))
        {
            _world.Log.Warning($"There is no window {id}");
            return window;
        }
        if (_open.ContainsKey(id))
        {
            if (window.IsActiveView)
                return null;
            // Its view went with what it stood in.
            window.Close();
        }
        // Comes after the stale window was closed, since that may have been the modal one, and its
        // closing clears the field.
        if (isModal && _modalWindow != null)
            return null;
        if (window.IsClosing)
        {
            // Whoever waits for that answer gets it first, and may open windows himself.
            window.FinishClosing();
            // Starts over, because those handlers may have opened this id or a modal window and
            // the checks above no longer hold.
            return ShowModalWindow(id, isModal, args);
        }
        if (isModal)
            _modalWindow = window;
        // Entered before Initialize, which may close the window at once: OnBeforeClosed must find
        // the entry, or the id would stay listed as open.
        _open[id] = window;
        int opening = _openings[id] = _openings.GetValueOrDefault(id) + 1;
        window.Initialize(UIBinder, args);
        if (!IsOpen(id, opening))
            return null;
        WindowOpened.Raise(_world, window);
        return IsOpen(id, opening) ? window : null;
    }

    /// <summary>
    /// The id alone isn't enough: if opening 1 closes and a listener opens the window again as 2,
    /// _open holds the id, but IsOpen(id, 1) is false.
    /// </summary>
    bool IsOpen(TWindow id, int opening) => _open.ContainsKey(id) && _openings[id] == opening;

    void OnBeforeClosed(IWindow<TWindow> window, WindowResult result)
    {
        _world.Log.Info($"Window Before Closed {window.TypeWindow}");
        BeforeWindowClosed.Raise(_world, window, result);
        _open.Remove(window.TypeWindow);
        if (_modalWindow == window)
            _modalWindow = null;
    }

    void OnAfterClosed(IWindow<TWindow> window, WindowResult result)
    {
        _world.Log.Info($"Window Closed {window.TypeWindow}");
        AfterWindowClosed.Raise(_world, window, result);
    }

    public void CloseWindow(TWindow id, WindowResult result = WindowResult.Undefined)
    {
        _world.Log.Info($"CloseWindow {id} res:{result}");
        _open.GetValueOrDefault(id)?.Close(result);
    }

    /// <summary>
    /// Windows whose IsUnread is true stay open even here.
    /// </summary>
    public void CloseAllWindows(WindowResult result = WindowResult.Undefined) => CloseWindowsByCondition(static _ => true, result);

    public void CloseWindowsByCondition(Predicate<IWindow<TWindow>> condition, WindowResult result = WindowResult.Undefined)
    {
        // Listeners open and close windows meanwhile; what they open stays.
        foreach (var (id, opening) in _open.Keys.Select(id => (id, _openings[id])).ToArray())
            if (IsOpen(id, opening) && !_open[id].IsUnread && condition(_open[id]))
                _open[id].Close(result);
    }

    public void AddExternalWindow(IWindow<TWindow> window) => _external.Push(window);

    public void AllowEscapeTopWindow() => _isEscapeTopWindowAllowed = true;

    public void DisallowEscapeTopWindow() => _isEscapeTopWindowAllowed = false;

    public bool EscapeTopWindow()
    {
        if (!_isEscapeTopWindowAllowed)
            return false;
        // External windows go first, the last added before the others, and each push is good for
        // one escape.
        if (_external.TryPop(out var external))
        {
            external.Escape();
            return true;
        }
        var candidates = _open.Values.Where(window => window.InputOrder != -1).ToList();
        foreach (var window in candidates)
            _world.Log.Info($"Window to Escape: {window.TypeWindow} ({window.GetType().Name}). input order: {window.InputOrder}");
        // With input orders 3, 7 and -1, the window with 7 is escaped. Without candidates MaxBy
        // gives null, and the caller gets false.
        if (candidates.MaxBy(window => window.InputOrder) is not { } top)
            return false;
        _world.Log.Info($"Window to Escape. Top input layer: {top.InputOrder}");
        top.Escape();
        return true;
    }
}
