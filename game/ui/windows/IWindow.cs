using Mercavia.Engine;

namespace Mercavia;

/// <summary>A window as its manager and its callers see it. It is made once and opened any number of times.</summary>
public interface IWindow<TWindow>
    where TWindow : struct, Enum
{
    /// <summary>A close begins, this or any later one. The manager hears of it first.</summary>
    event Action<IWindow<TWindow>, WindowResult>? BeforeWindowClosed;

    /// <summary>The view is gone. A window that had none doesn't tell.</summary>
    event Action<IWindow<TWindow>, WindowResult>? AfterWindowClosed;

    /// <summary>The view stands there and its controls are about to be bound.</summary>
    event Action<IWindow<TWindow>>? BeforeBind;

    /// <summary>Calls once with the answer of this opening when its view is gone. This is how a caller learns what was chosen.</summary>
    IWindow<TWindow> OnAfterClosed(Action<WindowResult> handler);

    /// <summary>Calls once with the answer of this opening when it begins to close.</summary>
    IWindow<TWindow> OnBeforeClosed(Action<WindowResult> handler);

    TWindow TypeWindow { get; set; }

    /// <summary>Shows and hides the view of an open window.</summary>
    IVisible? Visibility { get; }

    bool IsVisible { get; }

    /// <summary>It has a view, which may be on its way out.</summary>
    bool IsActiveView { get; }

    /// <summary>Its view is on its way out.</summary>
    bool IsClosing { get; }

    /// <summary>Back closes the open window with the highest one. −1 leaves Back to others.</summary>
    int InputOrder { get; }

    /// <summary>It says something that the player hasn't read yet, or holds a letter that he writes: who closes many windows leaves it.</summary>
    bool IsUnread { get; }

    /// <summary>Heard when it has opened; null for nothing.</summary>
    string? Sound => TypeWindow.GetSound();

    void Initialize(IUIBinder binder, params object?[] args);

    void Close(WindowResult result = WindowResult.Undefined);

    /// <summary>Sends a closing view away at once, with all events.</summary>
    void FinishClosing();

    /// <summary>What Back does.</summary>
    void Escape();

    /// <summary>A part of the view that the tutorial and others may point at.</summary>
    SceneObject? GetElement(EventSource source, int id = 0);
}
