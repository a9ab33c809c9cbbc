namespace Mercavia;

/// <summary>Opens a window as a step of a flow, and goes on at once or when the window has closed.</summary>
public sealed class ShowWindowCommand<TWindow>(
    IContext context,
    TWindow window,
    IUIManager<TWindow> manager,
    bool waitCloseWindow = false,
    params object?[] args
) : Command(context)
    where TWindow : struct, Enum
{
    protected override void OnExecute(object?[] _)
    {
        var shown = manager.ShowWindow(window, args);
        // What didn't open won't close.
        if (waitCloseWindow && shown != null)
            shown.OnAfterClosed(Complete);
        else
            Complete();
    }
}
