/*
 * Takes the place of a controller when UIManager is asked for an id that nobody registered, so
 * callers can chain on the result as usual. Its state reads as closed and its commands do nothing,
 * while handlers given to OnAfterClosed, OnBeforeClosed or ITurnWindow.Closed are answered with
 * Undefined.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Stands for a window that the game doesn't have. It never opens, and answers everybody as if it had been closed at once.</summary>
sealed class MissingWindow<TWindow>(World world) : IWindow<TWindow>, ITurnWindow
    where TWindow : struct, Enum
{
    event Action<IWindow<TWindow>, WindowResult>? IWindow<TWindow>.BeforeWindowClosed
    {
        add { }
        remove { }
    }

    event Action<IWindow<TWindow>, WindowResult>? IWindow<TWindow>.AfterWindowClosed
    {
        add { }
        remove { }
    }

    event Action<IWindow<TWindow>>? IWindow<TWindow>.BeforeBind
    {
        add { }
        remove { }
    }

    event Action<WindowResult> ITurnWindow.Closed
    {
        // Nothing will close later, so subscribing itself brings the answer; otherwise whoever
        // waits for this event would wait forever.
        add => OnAfterClosed(value);
        remove { }
    }

    public TWindow TypeWindow { get; set; }

    public IVisible? Visibility => null;

    public bool IsVisible => false;

    public bool IsActiveView => false;

    public bool IsClosing => false;

    public bool IsUnread => false;

    /// <summary>
    /// With -1, UIManager.EscapeTopWindow passes over a window.
    /// </summary>
    public int InputOrder => -1;

    public IWindow<TWindow> OnAfterClosed(Action<WindowResult> handler)
    {
        handler.Raise(world, WindowResult.Undefined);
        return this;
    }

    public IWindow<TWindow> OnBeforeClosed(Action<WindowResult> handler) => OnAfterClosed(handler);

    public void Initialize(IUIBinder binder, params object?[] args) { }

    public void Close(WindowResult result = WindowResult.Undefined) { }

    public void FinishClosing() { }

    public void Escape() { }

    public SceneObject? GetElement(EventSource source, int id = 0) => null;
}
