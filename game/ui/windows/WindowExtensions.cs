namespace Mercavia;

/// <summary>Shorter ways to wait for a window's end.</summary>
public static class WindowExtensions
{
    public static IWindow<TWindow> OnAfterClosed<TWindow>(this IWindow<TWindow> window, Action handler)
        where TWindow : struct, Enum => window.OnAfterClosed(_ => handler());

    public static IWindow<TWindow> OnBeforeClosed<TWindow>(this IWindow<TWindow> window, Action handler)
        where TWindow : struct, Enum => window.OnBeforeClosed(_ => handler());

    /// <summary>Closes the window and calls when its view is gone.</summary>
    public static void Close<TWindow>(this IWindow<TWindow> window, WindowResult result, Action handler)
        where TWindow : struct, Enum => window.OnAfterClosed(handler).Close(result);

    public static void Close<TWindow>(this IWindow<TWindow> window, Action handler)
        where TWindow : struct, Enum => window.Close(WindowResult.Undefined, handler);
}
