using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the logos over everything else, and closes with yes after the last one.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndSplash)]
public sealed class UISplashController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<UISplash>(binder, WindowNames.UISplash, GUILayer.Splash);
        view.StartRoutine(Show(view));
    }

    /// <summary>The same as a press on the splash.</summary>
    public void Skip() => LobbyUIManager.UIBinder.OnEvent(EventSource.WndSplashSkip);

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.WndSplashSkip, () => Log.Info("UISplash OnClickSkip"));

    IEnumerator Show(UISplash view)
    {
        // A frame later, so that whoever opened the window can wait for its end even when there are no logos.
        yield return null;
        var logos = World.Assets.Load<SplashConfig>("Configs/SplashConfig")?.Splashes ?? [];
        yield return new UISplashDisplayer(view, logos, Config).Show();
        Close(WindowResult.Yes);
    }
}
