using Mercavia.Engine;

namespace Mercavia;

/// <summary>The logos in a window. A press anywhere is the wish to skip them.</summary>
public sealed class UISplash : BaseView
{
    Button _skip = null!;

    public SplashView Logos { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id) => _skip.BindSource(binder, EventSource.WndSplashSkip, id);

    [Template(WindowNames.UISplash)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UISplash>();
        view.Logos = root.Add<SplashView>();
        view._skip = root.Add<Button>();
        view._skip.Cursor = Cursor.Arrow;
    }
}
