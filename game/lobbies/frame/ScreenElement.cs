using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A panel of a lobby: its view is made in its place on first use. While it is hidden it listens to nothing: subscribe in
/// <see cref="AfterShow"/>, and take that back in <see cref="AfterHide"/>.
/// </summary>
/// <param name="placeholder">A part of the lobby's view that only this panel fills.</param>
public abstract class ScreenElement<TView>(IUIBinder binder, SceneObject placeholder, IContext context) : Entity(context), IScreenElement
    where TView : ScreenElementView
{
    TView? _view;
    bool _isShowed;

    protected IUIBinder Binder => binder;

    protected SceneObject Placeholder => placeholder;

    protected abstract string ViewPrefabName { get; }

    public TView View => _view ??= CreateView();

    public virtual void Show()
    {
        View.Show();
        if (_isShowed)
            return;
        _isShowed = true;
        AfterShow();
    }

    public virtual void Hide()
    {
        // The lobby may have taken it along.
        if (_view is not { Destroyed: true })
            View.Hide();
        if (!_isShowed)
            return;
        _isShowed = false;
        AfterHide();
    }

    public virtual void Reset()
    {
        Hide();
        Show();
    }

    protected abstract void AfterShow();

    protected abstract void AfterHide();

    TView CreateView()
    {
        var template = World.Templates.Get(ViewPrefabName) ?? throw new ArgumentException($"There is no template {ViewPrefabName}");
        var view = template.Instantiate<TView>(placeholder);
        view.Object.SiblingIndex = 0;
        return view;
    }
}
