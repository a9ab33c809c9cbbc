namespace Mercavia;

/// <summary>An open window, as the selector that opened it sees it. It may come to the screen later.</summary>
public interface ITurnWindow
{
    /// <summary>Raised once, after the window has closed.</summary>
    event Action<WindowResult> Closed;

    void Close(WindowResult result);
}
