/*
 * Stands in for a real window by running delegates and raising events, with no view to build or
 * remove. Initialize announces the opening, Close runs the whole closing in one call, and handlers
 * added in between hear of that one closing only.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A window without a view: it only tells that it was opened and closed, as where a match runs without a screen.</summary>
public sealed class FakeWindow<TWindow>(
    World world,
    Action? initialize = null,
    Action<WindowResult>? close = null,
    Func<bool>? isVisible = null
) : IWindow<TWindow>
    where TWindow : struct, Enum
{
    Action<WindowResult>? _before,
        _after;

    public event Action<IWindow<TWindow>, WindowResult>? BeforeWindowClosed;

    public event Action<IWindow<TWindow>, WindowResult>? AfterWindowClosed;

    public event Action<IWindow<TWindow>>? BeforeBind;

    public TWindow TypeWindow { get; set; }

    public IVisible? Visibility => null;

    public bool IsVisible => isVisible?.Invoke() == true;

    public bool IsActiveView => false;

    public bool IsClosing => false;

    public bool IsUnread => false;

    public int InputOrder => 0;

    public void Initialize(IUIBinder binder, params object?[] args)
    {
        // Listeners hear of the opening before the delegate runs; binder and arguments go unused.
        BeforeBind.Raise(world, this);
        initialize?.Invoke();
    }

    public IWindow<TWindow> OnAfterClosed(Action<WindowResult> handler)
    {
        _after += handler;
        return this;
    }

    public IWindow<TWindow> OnBeforeClosed(Action<WindowResult> handler)
    {
        _before += handler;
        return this;
    }

    public void Close(WindowResult result = WindowResult.Undefined)
    {
        // Taken out before anything is raised, so a handler that registers anew during this
        // closing waits for the next one. A second Close finds these fields empty, yet still
        // raises both events and calls the delegate.
        var (before, after) = (_before, _after);
        _before = _after = null;
        BeforeWindowClosed.Raise(world, this, result);
        before.Raise(world, result);
        close?.Invoke(result);
        AfterWindowClosed.Raise(world, this, result);
        after.Raise(world, result);
    }

    public void FinishClosing() { }

    public void Escape() => Close(WindowResult.Cancel);

    public SceneObject? GetElement(EventSource source, int id = 0) => null;
}
