using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The root of a window's template, or of a part of one: it holds the widgets, names the controls for the controller, and decides how
/// it comes and goes.
/// </summary>
public abstract class BaseView : Component, IVisible
{
    int? _inputOrder;
    bool _closed;

    /// <summary>Raised once, however the view ends.</summary>
    public event Action? Closed;

    public event Action? VisibilityChanged;

    /// <summary>Whether Back closes the window, when no open one lies above it.</summary>
    public bool AnswersBack { get; set; }

    /// <summary>
    /// Back goes to the open window with the highest; −1 leaves the window alone. By itself it tells how high the window lies on the
    /// screen, when it's seen and answers Back at all.
    /// </summary>
    public int InputOrder
    {
        get => _inputOrder ?? (AnswersBack && IsVisible ? (Object.GetInParents<Canvas>()?.Order ?? 0) + Object.SiblingIndex : -1);
        set => _inputOrder = value;
    }

    /// <summary>False for a part of a window.</summary>
    public virtual bool IsRootView => true;

    public bool IsVisible => Object.Active;

    /// <summary>Names the controls: <c>_frameRate.BindSource(binder, EventSource.WndOptionsFps, id)</c>.</summary>
    public virtual void BindInteractiveUIElements(IUIBinder binder, int id) { }

    /// <summary>Lends parts of the view to the tutorial and others, who ask the window for them.</summary>
    public virtual void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements) { }

    public virtual void Show()
    {
        Object.Active = true;
        VisibilityChanged.Raise(World);
    }

    public virtual void Hide()
    {
        Object.Active = false;
        VisibilityChanged.Raise(World);
    }

    /// <summary>Takes the view away; one that moves out first does so in its own time.</summary>
    public virtual void Close() => CloseAtOnce();

    public void CloseAtOnce()
    {
        CallClosed();
        Object.Destroy();
    }

    protected override void OnDestroy() => CallClosed();

    /// <summary>Tells that the view has ended; only the first time counts.</summary>
    protected void CallClosed()
    {
        if (_closed)
            return;
        _closed = true;
        Closed.Raise(World);
    }
}
