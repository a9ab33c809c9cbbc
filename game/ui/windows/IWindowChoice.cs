namespace Mercavia;

/// <summary>A request that several windows take, each for its own kind of thing: it knows itself which of them it needs.</summary>
public interface IWindowChoice<TWindow>
    where TWindow : struct, Enum
{
    TWindow Window { get; }
}

public static class WindowChoiceExtensions
{
    /// <summary>Opens the window that a request has chosen.</summary>
    public static IWindow<TWindow>? Show<TWindow>(this IUIManager<TWindow> manager, IWindowChoice<TWindow> request)
        where TWindow : struct, Enum => manager.ShowWindow(request.Window, request);
}
