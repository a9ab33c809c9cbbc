namespace Mercavia;

/// <summary>Closes a window as a step of a flow, without waiting for its view to go.</summary>
public sealed class CloseWindowCommand<TWindow>(IContext context, TWindow window, IUIManager<TWindow> manager) : Command(context)
    where TWindow : struct, Enum
{
    protected override void OnExecute(object?[] _)
    {
        manager.CloseWindow(window);
        Complete();
    }
}
