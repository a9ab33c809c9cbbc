namespace Mercavia;

/// <summary>Closes its window by the close tile and by a click beside it. Hand <see cref="WindowId"/> to CreateView.</summary>
public abstract class UIWindowCommonController<TWindow> : Window<TWindow>
    where TWindow : struct, Enum
{
    protected UIWindowCommonController(IContext context)
        : base(context) => WindowId = WindowAggregator.GetFreeWindowId();

    /// <summary>The window's own number, under which its controls are bound.</summary>
    protected int WindowId { get; }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndCommonClose, OnExitClicked, WindowId);
        binder.BindAction(EventSource.WndCommonMissClick, OnMissClicked, WindowId);
    }

    protected virtual void OnExitClicked() => Close();

    protected virtual void OnMissClicked() => Close();
}
