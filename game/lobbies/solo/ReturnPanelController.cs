/*
 * Offers the way back from the setting up of a new table by binding one button to the back event
 * of the solo lobby. A press sends the model to EnterLobbyScreen, and the lobby, which listens to
 * the model's path, then hides this panel.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Leads from a table that isn't open yet back to those of others.</summary>
public sealed class ReturnPanelController(SoloLobbyModel model, IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<ReturnPanelView>(binder, placeholder, context)
{
    protected override string ViewPrefabName => ReturnPanelView.Name;

    protected override void AfterShow()
    {
        View.Bind(Binder);
        // The button and this action meet only through the event source and the empty id, so both
        // must stay the same here, in Bind and in AfterHide.
        Binder.BindAction(EventSource.WndSoloLobbyBack, _ => model.UserGoToPathState(UserPathState.EnterLobbyScreen), "");
    }

    protected override void AfterHide() => Binder.Release(EventSource.WndSoloLobbyBack, "");
}

public sealed class ReturnPanelView : ScreenElementView
{
    public const string Name = "ReturnPanelView";

    TileButton _backButton = null!;

    public void Bind(IUIBinder binder) => _backButton.BindSource(binder, EventSource.WndSoloLobbyBack, "");

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<ReturnPanelView>();
        // The arrow given here is the left one, and the subscription below turns it for
        // right-to-left languages.
        var button = view._backButton = Kit.Button(root, Glaze.Shell, Locales.GameUI.GuiBtnBack, Symbol.ArrowLeftBold).Fill();
        // Back is where reading comes from.
        Localization
            .Language.Subscribe(language =>
                button.Icon.Picture = Languages.IsRightToLeft(language) ? Symbol.ArrowRightBold : Symbol.ArrowLeftBold
            )
            .AddTo(button);
    }
}
