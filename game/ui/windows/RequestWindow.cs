namespace Mercavia;

/// <summary>
/// What a window opens with: a record of its own, which stands beside the controller.
/// <code>LobbyUIManager.Show(new ChestContent(prizes))?.OnAfterClosed(…);</code>
/// </summary>
public interface IWindowRequest<TWindow>
    where TWindow : struct, Enum
{
    /// <summary>Always the same one, unless several windows share the record.</summary>
    TWindow Window { get; }
}

/// <summary>A window that opens with a record of its own kind.</summary>
/// <typeparam name="TRequest">An <see cref="IWindowRequest{TWindow}"/>, unless a decision of a match opens it by its id.</typeparam>
public abstract class RequestWindow<TWindow, TRequest>(IContext context) : UIWindowCommonController<TWindow>(context)
    where TWindow : struct, Enum
    where TRequest : notnull
{
    public sealed override void Initialize(IUIBinder binder, params object?[] args) =>
        Open(
            binder,
            args is [TRequest request] ? request : throw new ArgumentException($"{TypeWindow} opens with a {typeof(TRequest).Name}")
        );

    /// <summary>Makes the view and fills it.</summary>
    protected abstract void Open(IUIBinder binder, TRequest request);
}

/// <summary>A window of the menus that opens with a request of its own kind.</summary>
public abstract class RequestWindow<TRequest>(IContext context) : RequestWindow<LogicAtomWindowLobby, TRequest>(context)
    where TRequest : IWindowRequest<LogicAtomWindowLobby>;

public static class RequestWindowExtensions
{
    /// <summary>Opens the window that a request is for.</summary>
    public static IWindow<TWindow>? Show<TWindow>(this IUIManager<TWindow> manager, IWindowRequest<TWindow> request)
        where TWindow : struct, Enum => manager.ShowWindow(request.Window, request);
}
