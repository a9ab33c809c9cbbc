using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// An opening that waits until the board has shown what came before. It has its own listeners, whatever its window did before or does
/// afterwards, and always ends: also when it is closed before its time, or when the window can't open.
/// </summary>
sealed class QueuedWindow(World world, IWindow<LogicAtomWindowGameplay> window) : ITurnWindow
{
    public event Action<WindowResult>? Closed;

    public ITurnWindow Window => (ITurnWindow)window;

    public bool IsOpen { get; private set; }

    /// <summary>It has its answer.</summary>
    public bool IsOver { get; private set; }

    /// <param name="show">Opens the window.</param>
    public void Open(Func<IWindow<LogicAtomWindowGameplay>?> show)
    {
        if (IsOver)
            return;
        IsOpen = true;
        if (show() is { } opened)
            opened.OnAfterClosed(End);
        else
            End(WindowResult.Undefined);
    }

    public void Close(WindowResult result)
    {
        if (IsOpen)
            window.Close(result);
        else
            End(result);
    }

    void End(WindowResult result)
    {
        if (IsOver)
            return;
        IsOver = true;
        Closed.Raise(world, result);
    }
}
