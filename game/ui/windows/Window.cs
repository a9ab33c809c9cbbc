using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The controller of a window. It is made once and registered by its attribute (<see cref="WindowAttribute{TWindow}"/>); each opening
/// hands it the arguments of the request, and it makes its view and says what the controls do.
/// </summary>
public abstract class Window<TWindow>(IContext context) : Entity(context), IWindow<TWindow>, IElementHandle, ITurnWindow
    where TWindow : struct, Enum
{
    readonly Dictionary<(EventSource Source, int Id), SceneObject?> _registeredElements = new();
    BaseView? _baseView;

    /// <summary>Who waits for the answer of this opening. Those of the next one must not hear it, nor the other way round.</summary>
    Action<WindowResult>? _before,
        _after;

    /// <summary>What ends with this opening. Null while the window is closed.</summary>
    List<Action>? _ends;

    /// <summary>The view on its way out and the answer that goes with it.</summary>
    (BaseView View, WindowResult Result)? _closing;

    public event Action<IWindow<TWindow>, WindowResult>? BeforeWindowClosed;

    public event Action<IWindow<TWindow>, WindowResult>? AfterWindowClosed;

    public event Action<IWindow<TWindow>>? BeforeBind;

    public IWindow<TWindow> OnAfterClosed(Action<WindowResult> handler)
    {
        _after += handler;
        return this;
    }

    public IWindow<TWindow> OnBeforeClosed(Action<WindowResult> handler)
    {
        _before += handler;
        return this;
    }

    /// <summary>Each opening has its own listeners.</summary>
    event Action<WindowResult>? ITurnWindow.Closed
    {
        add => OnAfterClosed(value!);
        remove { }
    }

    public TWindow TypeWindow { get; set; }

    public IVisible? Visibility => _baseView.OrNull();

    public bool IsActiveView => _baseView.Alive();

    public bool IsVisible => Visibility is { IsVisible: true };

    public bool IsClosing => _closing != null;

    public bool IsUnread => IsActiveView && !IsClosing && HasSomethingUnread;

    /// <summary>What the player is to read there, or has begun to write, as long as the window is open.</summary>
    protected virtual bool HasSomethingUnread => false;

    public virtual string? Sound => TypeWindow.GetSound();

    public virtual int InputOrder => _baseView.OrNull()?.InputOrder ?? -1;

    /// <summary>Opens the window: reads the arguments by their places, makes the view and fills it. Without a view it closes again.</summary>
    public abstract void Initialize(IUIBinder binder, params object?[] args);

    void IWindow<TWindow>.Initialize(IUIBinder binder, params object?[] args)
    {
        _ends = [];
        try
        {
            Initialize(binder, args);
        }
        catch (Exception e) when (IsActiveView)
        {
            // What is there lies over all else, and has to be left like any other.
            World.Log.Exception(e);
        }
        finally
        {
            // It has nothing to show, or was closed before it made its view.
            if (!IsClosing && IsActiveView != (_ends != null))
                Close();
        }
    }

    /// <summary>Says what the controls of the view do.</summary>
    protected virtual void OnBindAction(IUIBinder binder) { }

    /// <summary>The first step of every close. What was begun for this opening alone ends by <see cref="AtClose(Action)"/>.</summary>
    protected virtual void OnClose() { }

    /// <summary>
    /// Does something when the window closes, once. Say it where the thing begins:
    /// <code>
    /// MailboxManager.MailLoaded += ShowMail;
    /// AtClose(() => MailboxManager.MailLoaded -= ShowMail);
    /// </code>
    /// </summary>
    protected void AtClose(Action end)
    {
        // It may have closed while it opened, or before an answer came.
        if (_ends == null)
            end();
        else
            _ends.Add(end);
    }

    /// <summary>Ends a subscription, a timer or a list when the window closes.</summary>
    protected T AtClose<T>(T end)
        where T : IDisposable
    {
        AtClose(end.Dispose);
        return end;
    }

    /// <summary>
    /// Lets an answer from elsewhere be heard only as long as this opening lasts. When it comes, the window may have closed, or be open for
    /// something else:
    /// <code>.OnSuccess(WhileOpen&lt;PawnSale&gt;(sale => _view.Show(sale)))</code>
    /// </summary>
    /// <param name="otherwise">Hears it in its place, as what the player was given while he had gone on.</param>
    protected Action<T> WhileOpen<T>(Action<T> answer, Action<T>? otherwise = null)
    {
        var opening = _ends;
        return value =>
        {
            if (opening != null && opening == _ends)
                answer(value);
            else
                otherwise?.Invoke(value);
        };
    }

    /// <inheritdoc cref="WhileOpen{T}"/>
    protected Action WhileOpen(Action answer)
    {
        var heard = WhileOpen<bool>(_ => answer());
        return () => heard(true);
    }

    /// <summary>The view is gone; the base tells everybody.</summary>
    protected virtual void OnAfterWindowClosed(WindowResult result) => AfterWindowClosed.Raise(World, this, result);

    /// <summary>Makes the view from its template. A window that still has one keeps it.</summary>
    /// <param name="id">Names the controls of this window where others have the same kinds.</param>
    protected TView CreateView<TView>(IUIBinder binder, string name, GUILayer layer, int id = 0, bool bindActions = true)
        where TView : BaseView
    {
        FinishClosing();
        if (_baseView.Alive())
            return (TView)_baseView;
        // The root, made on its first use, knows the templates.
        var place = UIRoot.GuiLayerHolder.GetLayer(layer);
        var template = World.Templates.Get(name) ?? throw new ArgumentException("Invalid prefab name " + name);
        var instance = template.Instantiate(World, place?.Transform.Object);
        place?.AddElement(instance);
        return PostCreateView<TView>(binder, instance, id, bindActions);
    }

    /// <summary>Makes a view of a template at hand, below any parent.</summary>
    protected TView CreateView<TView>(IUIBinder binder, Template template, SceneObject parent, int id = 0, bool bindActions = true)
        where TView : BaseView => PostCreateView<TView>(binder, template.Instantiate(parent), id, bindActions);

    TView PostCreateView<TView>(IUIBinder binder, SceneObject instance, int id, bool bindActions)
        where TView : BaseView
    {
        var view = instance.Get<TView>()
            ?? throw new InvalidOperationException($"Template \"{instance.Name}\" has no {typeof(TView).Name} on its root.");
        Log.Info($"PostCreateView. {typeof(TView).Name} go:{instance} view: {view}");
        view.Show();
        BeforeBind.Raise(World, this);
        view.BindInteractiveUIElements(binder, id);
        view.RegisterManagedUIElements(_registeredElements);
        if (bindActions)
            OnBindAction(binder);
        if (view.IsRootView)
            _baseView = view;
        return view;
    }

    public virtual void Close(WindowResult result = WindowResult.Undefined)
    {
        // It has its answer already.
        if (IsClosing)
            return;
        // Whatever goes wrong there, the window goes.
        World.Guard(this, static window => window.OnClose());
        var ends = _ends;
        _ends = null;
        foreach (var end in ends ?? [])
            World.Guard(end, static end => end());
        _registeredElements.Clear();
        var view = _baseView.OrNull();
        var before = Take(ref _before);
        var after = view == null ? Take(ref _after) : null;
        if (view != null)
        {
            _closing = (view, result);
            view.Closed += OnViewClosed;
        }
        BeforeWindowClosed.Raise(World, this, result);
        before.Raise(World, result);
        after.Raise(World, result);
        // A listener may have opened the window anew, which sent this view away.
        if (view != null && _closing?.View == view)
            view.Close();
    }

    public void FinishClosing() => _closing?.View.CloseAtOnce();

    void OnViewClosed()
    {
        if (_closing is not var (view, result))
            return;
        view.Closed -= OnViewClosed;
        _closing = null;
        _baseView = null;
        var after = Take(ref _after);
        OnAfterWindowClosed(result);
        after.Raise(World, result);
    }

    static Action<WindowResult>? Take(ref Action<WindowResult>? handlers)
    {
        var taken = handlers;
        handlers = null;
        return taken;
    }

    public virtual void Escape()
    {
        if (InputOrder != -1)
            Close(WindowResult.Cancel);
    }

    public SceneObject? GetElement(EventSource source, int id = 0) => _registeredElements.GetValueOrDefault((source, id));

    public void HideElement(EventSource source, int id = 0) => GetElement(source, id)?.Active = false;

    public void ShowElement(EventSource source, int id = 0) => GetElement(source, id)?.Active = true;

    public void RegisterManagedUIElement(EventSource source, SceneObject? element, int id = 0) =>
        _registeredElements.Add((source, id), element);
}
