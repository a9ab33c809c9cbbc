namespace Mercavia;

/// <summary>An opening of a window, as the selector that asked for it sees it. It may come to the screen later.</summary>
public interface ITurnWindow
{
    /// <summary>Raised once, after the window has closed, or when it is clear that it won't open.</summary>
    event Action<WindowResult> Closed;

    /// <summary>The window that opens, for selectors that hear more of it than its end.</summary>
    ITurnWindow Window => this;

    /// <summary>It has come to the screen.</summary>
    bool IsOpen => true;

    /// <summary>Closes the window; one that waits for its turn on the screen never opens.</summary>
    void Close(WindowResult result);
}
